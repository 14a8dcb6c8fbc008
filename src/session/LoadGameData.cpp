#include "session/LoadGameData.h"

#include "core/FadeInOutScript.h"
#include "core/constants/GameConst.h"
#include "core/constants/SceneNames.h"
#include "core/constants/StoredSettingsConst.h"
#include "core/ports/Analytics.h"
#include "core/ports/Lobby.h"
#include "engine/base/Clock.h"
#include "engine/host/Services.h"
#include "engine/input/Input.h"
#include "engine/net/Url.h"
#include "engine/platform/Platform.h"
#include "engine/storage/SettingsStore.h"
#include "engine/text/Numbers.h"
#include "server/HV_Api.h"
#include "server/HV_Requests.h"
#include "session/AllAssetsData.h"
#include "session/MaintenanceChecker.h"

namespace harvale {
namespace {

constexpr float barSpeed = 0.25F;  // share of the bar per second

/// Platform names on the loading page.
constexpr const char* platformNames[] = {"WebGL", "Android", "IOS"};

bool IsOnLiveServer() {
    return WithoutSlashes(HV_Api::domain()) == WithoutSlashes(HV_Api::prod_Domain());
}

}  // namespace

HARVALE_DEFINE_COMPONENT(LoadGameData, Component, loadingText, loadingPercent, loadingBar, progress, tryAgain, bgImage,
                         mascotLoadingBox, appVersionTxt)

/// Loads that run at the same time, and what the page shows meanwhile.
struct LoadGameData::Step {
    float bar;
    const char* text;  ///< null keeps the text of the step before
    std::vector<Load> loads;
};

const std::vector<LoadGameData::Step>& LoadGameData::Steps() {
    using L = LoadGameData;
    static const std::vector<Step> steps{
        {0,
         nullptr,
         {&L::LoadGameAssets, &L::LoadTickers, &L::LoadMarkets, &L::LoadStoreAssets, &L::LoadStorePacks,
          &L::LoadGcAssets, &L::LoadGcExtracts, &L::LoadHVXMiningConfigData}},
        {0.1F, "Loading profile..", {&L::LoadUserProfile, &L::LoadPlayerSettings}},
        {0.2F, "Loading Farm..", {&L::LoadFarm}},
        {0.3F,
         "Loading Assets..",
         {&L::LoadAnimalSheds, &L::LoadAnimalHealths, &L::LoadAnimalFeedPauseList, &L::LoadShRooms}},
        {0.4F, nullptr, {&L::LoadAssets, &L::LoadAssetObjects, &L::LoadObjectsPosition}},
        {0.5F, nullptr, {&L::LoadLandCropList, &L::LoadTreeCropList, &L::LoadFeedsList}},
    };
    return steps;
}

void LoadGameData::OnClaimed() {
    Singleton::OnClaimed();
    Services::Platform().screen->Turn(ScreenOrientation::Landscape);
    Services::Platform().screen->Turn(ScreenOrientation::Automatic);
    if (!Log::hasReader) Log::SetPrintedLevel(LogLevel::None);
}

void LoadGameData::OnStart() {
    sessionStartTime = Clock::Get().UnixMilliseconds();
    tryAgain->onClick.Add([this] { BactToLogin(); });
    UpdateLoadingBar(0);
    StartRoutine(loadGameData());
    StartRoutine(ShowAppVersion());
    analyticsPort.logEvent("app_session_intervals", Services::Settings().GetText(HVAucthenticatorConst::UID_KEY),
                           double(sessionStartTime));
}

// --- The way to the farm ---------------------------------------------------------------------------------------------

void LoadGameData::ReloadGameData(bool isLoadingAfterOnboarding) {
    if (isLoadingAfterOnboarding) lobbyPort.leaveLobby();
    StartRoutine(loadGameData());
}

Routine LoadGameData::loadGameData() {
    isApiFailed = isStoppedByMaintenance = false;
    UpdateLoadingMsg("Loading game data..");
    co_await Seconds(0.5);
    if (FadeInOutScript::exists()) FadeInOutScript::instance()->CloseAnimation();
    co_await Seconds(0.5);

    Run(LoadStepByStep());
}

/// Runs all steps. A task, not a routine: each step begins in the very frame in which the one before has ended.
Task<> LoadGameData::LoadStepByStep() {
    co_await LoadFeatureStatus();
    SendDeviceLog();
    for (Task<bool>& load : Begin({&LoadGameData::LoadLaunchData, &LoadGameData::GetCountries})) co_await load;
    if (!HasObject()) co_return;  // the player has signed out meanwhile
    isStoppedByMaintenance = !isApiFailed && MaintenanceChecker::instance()->IsMaintenanceEnabled();
    if (isStoppedByMaintenance) co_return;

    for (const Step& step : Steps()) {
        if (!HasObject()) co_return;
        if (isApiFailed) {
            SetupTryAgain();
            co_return;
        }
        UpdateLoadingBar(step.bar);
        if (step.text) UpdateLoadingMsg(step.text);
        for (Task<bool>& load : Begin(step.loads)) co_await load;
    }
    if (HasObject()) Finish();
}

std::vector<Task<bool>> LoadGameData::Begin(const std::vector<Load>& loads) {
    std::vector<Task<bool>> begun;
    for (const Load load : loads) begun.push_back((this->*load)());
    return begun;
}

/// Ends the loading. Raises `onGameDataLoaded` even if the last step has failed: callers may wait for the reload's end.
void LoadGameData::Finish() {
    UpdateLoadingBar(0.6F);
    Run(LoadAppUpdateData());
    if (isApiFailed) SetupTryAgain();
    AllAssetsData::instance()->LoadData();
    onGameDataLoaded.Raise();
    if (!isGameLaunch || isApiFailed) return;
    isGameLaunch = false;
    StartRoutine(loadGameScene());
}

Routine LoadGameData::loadGameScene() {
    UpdateLoadingMsg("Loading Resources..");
    SceneLoad scene = World::Get().LoadSceneInBackground(farmScene);
    scene.Hold();
    const float start = loadedPart;
    while (!scene.IsDone()) {
        // Divides by 0.9, which is the most that a held scene reports.
        const float target = start + scene.Progress() / 0.9F * (1 - start);
        UpdateLoadingBar(MoveTowards(loadedPart, target, barSpeed * Clock::Get().FrameSeconds()));
        if (Approximately(loadedPart, 1) && !isLeaving) scene.Release();
        co_await NextFrame();
    }
}

void LoadGameData::SendDeviceLog() {
    Run(HV_Requests::instance()->DeviceLog(Services::Options().PlatformWord()));
}

// --- The page --------------------------------------------------------------------------------------------------------

void LoadGameData::UpdateLoadingMsg(const std::string& text) {
    loadingText->SetText(text);
}

void LoadGameData::UpdateLoadingBar(float part) {
    loadedPart = part;
    loadingBar->SetFillAmount(part);
    loadingPercent->SetText(FormatNumber(part * 100, "0") + "%");
}

void LoadGameData::SetupTryAgain() {
    isStoppedByMaintenance = MaintenanceChecker::instance()->IsShown();
    UpdateLoadingMsg(apiLoadErrorMsg);
    progress->SetActive(false);
    // Shows the page again: a reload may fail long after it was hidden.
    mascotLoadingBox->SetActive(true);
    loadingText->object().SetActive(true);
    tryAgain->object().SetActive(true);
}

/// Hides the page, but leaves its text and buttons as they are: they still show while it fades.
void LoadGameData::DisableLoadingPage() {
    bgImage->SetActive(false);
    mascotLoadingBox->SetActive(false);
    orders.OnSceneChanged();
}

/// Shows the page without its progress bar: how long the next scene takes is unknown. All callers go to a farm.
void LoadGameData::EnableSceneTransitionLoadingPage() {
    UpdateLoadingMsg("Loading Farm..");
    loadingText->object().SetActive(true);
    progress->SetActive(false);
    tryAgain->object().SetActive(false);
    mascotLoadingBox->SetActive(true);
    bgImage->SetActive(true);
}

Routine LoadGameData::ShowAppVersion() {
    co_await NextFrame();
    const std::string server = IsOnLiveServer() ? "" : "Test Domain : ";
    appVersionTxt->SetText(server + platformNames[size_t(Services::Options().platform)] + " : v" +
                           GetVersionBuildNumber());
}

std::string LoadGameData::GetVersionBuildNumber() {
    const std::string& version = Services::Options().appVersion;
    return IsOnLiveServer() ? version : version + "." + VersionBuildNumber::BuildNumber;
}

// --- The player's hands, and the time they spend ---------------------------------------------------------------------

void LoadGameData::OnFrame() {
    const std::vector<Touch>& touches = Input::Get().Touches();
    if (touches.size() > 1) return;
    const Touch::Phase phase = touches.empty() ? Touch::Phase::Resting : touches[0].phase;
    if (phase == Touch::Phase::Began) {
        isInteracting = true;
        userInactiveStartTime = 0;
    }
    const bool isMouseReleased = touches.empty() && Input::Get().IsPointerReleased();
    if (isMouseReleased || phase == Touch::Phase::Ended || phase == Touch::Phase::Cancelled) {
        isInteracting = false;
        userInactiveStartTime = Clock::Get().UnixSeconds();
    }
}

/// Reports the session's length once: at the sign-out, while the player's id is still known, or when the loader goes.
void LoadGameData::ReportSessionLength() {
    if (sessionStartTime == 0) return;
    const double duration = double(Clock::Get().UnixMilliseconds() - std::exchange(sessionStartTime, 0));
    analyticsPort.logEvent("session_time", Services::Settings().GetText(HVAucthenticatorConst::UID_KEY), duration);
}

}  // namespace harvale
