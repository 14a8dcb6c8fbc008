#include "hud/sharing/SharePicture.h"

#include "analytics/AnalyticsConst.h"
#include "analytics/MobileAnalyticsService.h"
#include "core/CopyToClipboard.h"
#include "core/ImageLoadHelper.h"
#include "engine/base/Clock.h"
#include "engine/host/Services.h"
#include "engine/paint/Picture.h"
#include "engine/platform/Platform.h"
#include "hud/sharing/SharingText.h"

namespace harvale {
namespace {

/// The file with what the image shows; "" when there is nothing to show or no room for it.
std::string StorePicture(const Image& image) {
    const auto picture = image.picture() ? image.picture() : Image::OwnPicture(image.address());
    const std::optional<Bitmap> pixels = picture ? picture->Pixels() : std::nullopt;
    const std::string file = Services::Options().dataFolder + "/shared img.png";
    return pixels && pixels->SavePng(file) ? file : "";
}

}  // namespace

void SharePicture(const Ref<Image>& shown, const std::string& message) {
    if (Services::Options().IsOnPhone())
        Services::Outside().share->Share({.text = message, .file = shown ? StorePicture(*shown) : ""});
    else
        CopyToClipboard::CopyText(message, false);
    MobileAnalyticsService::instance()->LogPlayerEvent(AnalyticsConst::SOCIAL_SHARE_POPUP_CLICK);
}

Task<> ShareForXpLevelup(int xpLevel, std::string imageUrl, Ref<Image> image) {
    constexpr double longestWait = 3;
    const double giveUpAt = Clock::Get().GameSeconds() + longestWait;
    ImageLoadHelper::LoadImage(imageUrl, image, 0, true);
    if (Services::Options().IsOnPhone()) {
        co_await Until([&] { return ImageLoadHelper::GetSprite(imageUrl) || Clock::Get().GameSeconds() >= giveUpAt; });
    }
    SharePicture(image, FillIn(SocialSharingConst::XP_LEVElUP_SHARING_MESSAGE, {std::to_string(xpLevel)}));
}

}  // namespace harvale
