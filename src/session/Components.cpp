#include "session/Components.h"

#include "session/AllAssetsData.h"
#include "session/AssetCard.h"
#include "session/AssetInfo.h"
#include "session/FarmInit.h"
#include "session/LoadGameData.h"
#include "session/MaintenanceChecker.h"
#include "session/MyFundsData.h"
#include "session/StreamClient.h"
#include "session/VersionLine.h"
#include "session/practice/RoseFarmData.h"
#include "session/practice/RoseFarmRequests.h"
#include "session/practice/RoseFarmSetup.h"
#include "session/prompts/ExitPrompt.h"
#include "session/prompts/MenuController.h"
#include "session/prompts/TwoFactorChecker.h"
#include "session/signin/HV_Authenticator.h"
#include "session/signin/IntroPages.h"
#include "session/signin/NewPasswordForm.h"
#include "session/signin/SignInForm.h"
#include "session/signin/SignUpForm.h"

namespace harvale {

void RegisterSessionComponents() {
    RegisterComponents<AllAssetsData, AssetCard, FarmInit, LoadGameData, MaintenanceChecker, PlacedAsset,
                       VersionLine>();
    RegisterComponents<RoseFarmData, RoseFarmRequests, RoseFarmSetup>();
    RegisterComponents<MyFundsData, StreamClient>();
    RegisterComponents<HV_Authenticator, IntroPages, NewPasswordForm, SignInForm, SignUpForm>();
    RegisterComponents<ExitPrompt, MenuController, TwoFactorChecker>();
}

}  // namespace harvale
