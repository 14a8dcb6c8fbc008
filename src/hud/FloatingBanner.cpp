#include "hud/FloatingBanner.h"

#include "core/ImageLoadHelper.h"
#include "core/PictureStore.h"
#include "farm/scene/GameManager.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(FloatingBanner, Component, bannerImage, bannerButton, dots, bannerUpdateTime)

void FloatingBanner::OnStart() {
    bannerButton->onClick.Add([this] { OpenShown(); });
}

void FloatingBanner::OnEnable() {
    const Shared<LaunchData> launch = AllAssetsData::exists() ? AllAssetsData::instance()->launchData : nullptr;
    if (banners.empty() && launch && launch->settings.billboard_settings) {
        banners = launch->settings.billboard_settings->banners;
        for (size_t i = 1; i < banners.size(); ++i) GameObject::Clone(*dots->Child(0), dots);
    }
    if (banners.empty()) return object().SetActive(false);
    StartRoutine(Rotate());
}

Routine FloatingBanner::Rotate() {
    while (true) {
        Show(currentBannerId);
        currentBannerId = (currentBannerId + 1) % banners.size();
        // Preloads the next picture.
        PictureStore::Get()->Load(banners[currentBannerId].imageUrl, 0, [](const PictureStore::PicturePtr&) {});
        co_await Seconds(bannerUpdateTime);
    }
}

void FloatingBanner::Show(size_t index) {
    const Banner& banner = banners[index];
    ImageLoadHelper::LoadImage(banner.imageUrl, bannerImage, 0, true);
    bannerButton->SetInteractable(banner.clickable);
    shownBannerId = index;
    for (size_t i = 0; i < dots->ChildCount(); ++i) {
        const Ref<GameObject> dot = dots->Child(i);
        dot->GetComponent<Image>()->SetColor(Palette::Get(i == index ? "forest" : "barley"));
        dot->rect()->SetWidth(dot->rect()->Height() * (i == index ? 2 : 1));
    }
}

void FloatingBanner::OpenShown() const {
    const Banner& banner = banners[shownBannerId];
    const Ref<GameManager> farm = GameManager::instance();
    banner.inApp ? farm->OpenPanel(banner.panel) : farm->webView->OpenWebView("Harvale", banner.webUrl);
}

}  // namespace harvale
