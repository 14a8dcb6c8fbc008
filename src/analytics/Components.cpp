#include "analytics/Components.h"

#include "engine/scene/ComponentType.h"

namespace harvale {

void RegisterAnalyticsComponents() {}

void ConnectAnalytics() {}

}  // namespace harvale
