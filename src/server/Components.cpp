#include "server/Components.h"

#include "server/HV_Requests.h"

namespace harvale {

void RegisterServerComponents() {
    RegisterComponents<HV_Requests>();
}

}  // namespace harvale
