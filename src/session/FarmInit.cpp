#include "session/FarmInit.h"

#include "core/HV_Timer.h"
#include "core/constants/SceneNames.h"
#include "core/ports/Links.h"
#include "core/ports/Tutorial.h"
#include "engine/scene/World.h"
#include "session/AllAssetsData.h"
#include "session/LoadGameData.h"
#include "session/OnboardingLevel.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(FarmInit, Component, playerFarm, coPlayerFarm, roseFarm, gameSceneLoadingScreen, loaderCircle,
                         retryButton)

/// Without the data from the loading page, goes back to the first scene before anything else of the farm starts. From
/// there the game returns to this farm.
void FarmInit::OnStart() {
    if (LoadGameData::exists()) return InitFarmSetup();
    object().SetActive(false);
    farmScene = World::Get().ActiveScene();
    World::Get().LoadScene(0);
}

void FarmInit::InitFarmSetup() {
    const int serverLevel = OnboardingLevel::OnServer();
    if (linksPort.hasReceivedLink()) return LoadFarmSetup(*shownFarm);
    if (serverLevel >= OnboardingLevel::complete) {
        LoadFarmSetup(*shownFarm);
        OnboardingLevel::SetOnDevice(OnboardingLevel::complete);
    } else if (OnboardingLevel::OnDevice() == OnboardingLevel::complete) {
        Run(UpdateTheCompletedLeftOverValue(serverLevel));
    } else if (!tutorialPort.isTutorialRunning) {
        // Skips the practice farm in a program without the tutorial: nothing would lead the player off it.
        LoadFarmSetup(*shownFarm);
    } else {
        ShowPracticeFarm(serverLevel, OnboardingLevel::OnDevice());
    }
}

void FarmInit::LoadFarmSetup(FarmType farm) {
    for (const Ref<GameObject>& root : {playerFarm, coPlayerFarm, roseFarm}) root->SetActive(false);
    shownFarm = farm;
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    if (farm == FarmType::COPLAYER_FARM) return coPlayerFarm->SetActive(true);
    // Shows the practice farm first: it makes the lists that the catalogue reads.
    if (farm == FarmType::ROSE_FARM) roseFarm->SetActive(true);
    catalogue->LoadData();
    if (farm == FarmType::PLAYER_FARM) playerFarm->SetActive(true);
}

void FarmInit::UpdateFarmToPlayer() {
    isRedirectionFromRoseFarm = true;
    shownFarm = FarmType::PLAYER_FARM;
}

// --- When the server and this device disagree about the tutorial -----------------------------------------------------

void FarmInit::ShowPracticeFarm(int serverLevel, int deviceLevel) {
    if (serverLevel < deviceLevel) Run(UpdateTheLeftOverLevelInRoseFarm(serverLevel, deviceLevel));
    if (deviceLevel < serverLevel) OnboardingLevel::SetOnDevice(serverLevel);
    currentTaskIndex = OnboardingLevel::OnDevice();
    LoadFarmSetup(FarmType::ROSE_FARM);
}

/// Sends the missing levels to the server. Doesn't retry a refused one: the next visit compares the levels again.
Task<> FarmInit::UpdateTheLeftOverLevelInRoseFarm(int serverLevel, int deviceLevel) {
    for (int level = serverLevel + 1; level <= deviceLevel; ++level) co_await OnboardingLevel::ReportToServer(level);
}

/// Sends the missing levels to the server. The player's own farm shows only once the server knows that the tutorial is
/// complete.
Task<> FarmInit::UpdateTheCompletedLeftOverValue(int serverLevel) {
    ShowLoadingScreen();
    for (int level = serverLevel + 1; level <= OnboardingLevel::complete; ++level) {
        const bool isTold = co_await OnboardingLevel::ReportToServer(level);
        if (!HasObject()) co_return;
        if (isTold) continue;
        EnableRetryButton([this, serverLevel] { Run(UpdateTheCompletedLeftOverValue(serverLevel)); });
        co_return;
    }
    LoadGameData::instance()->UpdateTheDateOfCompletionOfOnboarding(HV_Timer::instance()->GetCurrentTime().Text());
    Run(RefreshAssetsData());
}

Task<> FarmInit::RefreshAssetsData() {
    ShowLoadingScreen();
    const bool isFresh = co_await LoadGameData::instance()->ReloadAssetsBalance();
    if (!HasObject()) co_return;
    if (!isFresh) {
        EnableRetryButton([this] { Run(RefreshAssetsData()); });
        co_return;
    }
    LoadFarmSetup(FarmType::PLAYER_FARM);
    gameSceneLoadingScreen->SetActive(false);
}

void FarmInit::ShowLoadingScreen() {
    gameSceneLoadingScreen->SetActive(true);
    loaderCircle->SetActive(true);
    retryButton->object().SetActive(false);
}

void FarmInit::EnableRetryButton(std::function<void()> retry) {
    loaderCircle->SetActive(false);
    retryButton->object().SetActive(true);
    retryButton->onClick.RemoveAll();
    retryButton->onClick.Add(std::move(retry));
}

}  // namespace harvale
