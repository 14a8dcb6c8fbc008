#include "hud/sharing/SharePicture.h"

#include "analytics/AnalyticsConst.h"
#include "analytics/MobileAnalyticsService.h"
#include "core/CopyToClipboard.h"
#include "core/ImageLoadHelper.h"
#include "core/PictureStore.h"
#include "engine/base/Clock.h"
#include "engine/host/Services.h"
#include "engine/paint/Picture.h"
#include "engine/platform/Platform.h"
#include "hud/sharing/SharingText.h"

namespace harvale {
namespace {

constexpr double longestWait = 3;  // seconds to wait for a picture

using PicturePtr = std::shared_ptr<const Picture>;

/// Saves a picture and returns the file's path; "" if there is no picture or no room on the disk.
std::string Store(const PicturePtr& picture) {
    const std::optional<Bitmap> pixels = picture ? picture->Pixels() : std::nullopt;
    const std::string file = Services::Options().dataFolder + "/shared img.png";
    return pixels && pixels->SavePng(file) ? file : "";
}

PicturePtr PictureOn(const Ref<Image>& shown) {
    if (!shown) return nullptr;
    return shown->picture() ? shown->picture() : Image::OwnPicture(shown->address());
}

void Share(const PicturePtr& picture, const std::string& message) {
    if (Services::Options().IsOnPhone())
        Services::Platform().share->Share({.text = message, .file = Store(picture)});
    else
        CopyToClipboard::CopyText(message, false);
    MobileAnalyticsService::instance()->LogPlayerEvent(AnalyticsConst::SOCIAL_SHARE_POPUP_CLICK);
}

}  // namespace

void SharePicture(const Ref<Image>& shown, const std::string& message) {
    Share(PictureOn(shown), message);
}

std::string FileOfPicture(const Ref<Image>& shown) {
    return Store(PictureOn(shown));
}

Task<> SharePictureAt(std::string address, std::string message) {
    const double giveUpAt = Clock::Get().GameSeconds() + longestWait;
    if (Services::Options().IsOnPhone()) {
        PictureStore::Get()->Load(address, 0, [](const PicturePtr&) {});
        co_await Until([&] { return ImageLoadHelper::GetSprite(address) || Clock::Get().GameSeconds() >= giveUpAt; });
    }
    Share(ImageLoadHelper::GetSprite(address), message);
}

Task<> ShareForXpLevelup(std::string xpLevel, std::string imageUrl, Ref<Image> image) {
    const double giveUpAt = Clock::Get().GameSeconds() + longestWait;
    ImageLoadHelper::LoadImage(imageUrl, image, 0, true);
    if (Services::Options().IsOnPhone()) {
        co_await Until([&] { return ImageLoadHelper::GetSprite(imageUrl) || Clock::Get().GameSeconds() >= giveUpAt; });
    }
    SharePicture(image, FillIn(SocialSharingConst::XP_LEVElUP_SHARING_MESSAGE, {xpLevel}));
}

}  // namespace harvale
