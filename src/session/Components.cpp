#include "session/Components.h"

#include "session/AllAssetsData.h"
#include "session/AssetInfo.h"
#include "session/FarmInit.h"
#include "session/LoadGameData.h"
#include "session/MaintenanceChecker.h"
#include "session/signin/HV_Authenticator.h"
#include "session/signin/IntroPages.h"

namespace harvale {

void RegisterSessionComponents() {
    RegisterComponents<AllAssetsData, FarmInit, LoadGameData, MaintenanceChecker, PlacedAsset>();
    RegisterComponents<HV_Authenticator, IntroPages>();
}

}  // namespace harvale
