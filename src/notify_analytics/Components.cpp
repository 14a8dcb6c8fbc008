#include "notify_analytics/Components.h"

#include "engine/scene/ComponentType.h"

namespace harvale {

void RegisterNoticesComponents() {}

void ConnectNotices() {}

}  // namespace harvale
