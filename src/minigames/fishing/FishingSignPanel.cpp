#include "minigames/fishing/FishingSignPanel.h"

#include "core/PopupPanel.h"
#include "core/WebView.h"
#include "core/constants/SceneNames.h"
#include "core/ports/OwnSites.h"
#include "engine/scene/World.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(FishingSignPanel, Panel, (OpenPanel, ClosePanel, FishingGame), learnMoreBtn,
                                      yesBtn, noBtn, fishingEnabled)

namespace {

bool IsFishingOpen() {
    const Shared<LaunchData> launch = AllAssetsData::exists() ? AllAssetsData::instance()->launchData : nullptr;
    return launch && launch->settings.fishingConfig && launch->settings.fishingConfig->enabled == 1;
}

}  // namespace

void FishingSignPanel::OnStart() {
    fishingEnabled = IsFishingOpen();
    if (yesBtn) yesBtn->onClick.Add([this] { FishingGame(); });
    if (noBtn) noBtn->onClick.Add([this] { ClosePanel(); });
    if (learnMoreBtn) learnMoreBtn->onClick.Add([this] { OpenFishingBlogPage(); });
}

void FishingSignPanel::FishingGame() {
    if (fishingEnabled) {
        if (yesBtn) yesBtn->SetBusy(true);
        World::Get().LoadSceneInBackground(FisihingSignPanelConst::FISHING_SCENE);
        return;
    }
    ClosePanel();
    PopupPanel::ShowToast("Fishing is temporarily disabled for maintenance");
}

void FishingSignPanel::OpenFishingBlogPage() {
    if (WebView::exists()) WebView::instance()->OpenWebView("Fishing mini-game", ownSites->fishingArticle);
}

}  // namespace harvale
