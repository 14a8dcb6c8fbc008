#include "server/HV_Requests.h"

#include "core/constants/StoredSettingsConst.h"
#include "engine/host/Services.h"
#include "engine/storage/SettingsStore.h"
#include "server/Session.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(HV_Requests, Component)

void HV_Requests::OnCreate() {
    SingletonDestroy::OnCreate();
    Services::Settings().MarkSecret(HVAucthenticatorConst::TOKEN_KEY);
}

std::string HV_Requests::GetToken() const {
    return "Bearer " + SessionToken();
}

}  // namespace harvale
