/*
 * Finds the app by name in a fixed table, takes the first of its packages that is installed, and
 * hands it the text and picture through the platform's share sheet. With none installed, it opens
 * the store page of the first package.
 */
#include "lobby/invitations/ReferralTree.h"

#include <algorithm>
#include <string_view>
#include <vector>

#include "analytics/AnalyticsConst.h"
#include "analytics/MobileAnalyticsService.h"
#include "core/HV_Core.h"
#include "engine/host/Services.h"
#include "engine/platform/Platform.h"
#include "hud/sharing/SharePicture.h"
#include "server/Deployment.h"

namespace harvale {
namespace {

struct SocialApp {
    std::string_view name;
    std::vector<std::string> packages;  ///< the first installed one is used; if none is, the store shows the first
    const char* event;
};

// The list is static, so each call returns the same vector. Share relies on this when it compares
// an iterator from one call with the end from another.
const std::vector<SocialApp>& Apps() {
    using Event = AnalyticsConst;
    static const std::vector<SocialApp> apps{
        {"telegram", {"org.telegram.messenger", "org.thunderdog.challegram"}, Event::TELEGRAM_REFERRAL_SHARE},
        {"whatsapp", {"com.whatsapp"}, Event::WHATSAPP_REFERRAL_SHARE},
        {"facebook", {"com.facebook.katana", "com.facebook.lite"}, Event::FACEBOOK_REFERRAL_SHARE},
        {"twitter", {"com.twitter.android"}, Event::TWITTER_REFERRAL_SHARE},
        {"other",
         {"com.whatsapp", "com.facebook.katana", "com.facebook.lite", "org.telegram.messenger",
          "org.thunderdog.challegram", "com.twitter.android"},
         Event::SHARE_REFERRAL},
    };
    return apps;
}

}  // namespace

void ReferralTree::Share(const std::string& social, const std::string& text, const Ref<Image>& picture) {
    const auto app = std::ranges::find(Apps(), social, &SocialApp::name);
    if (app == Apps().end()) return;
    ShareSheet& sheet = *Services::Platform().share;
    // The order in the table decides. If only com.facebook.lite is installed, "facebook" passes
    // over com.facebook.katana and takes it, and so does "other" after trying com.whatsapp too.
    const auto installed =
        std::ranges::find_if(app->packages, [&](const std::string& package) { return sheet.IsInstalled(package); });
    if (installed == app->packages.end())
        HV_Core::OpenLink(Deployment::Current().appPage + app->packages.front());
    else
        sheet.Share({.text = text, .subject = "Hey", .file = FileOfPicture(picture), .app = *installed});
    // Also logged when the store page was opened, so the event counts choices of an app, not
    // messages sent.
    MobileAnalyticsService::instance()->LogPlayerEvent(app->event);
}

}  // namespace harvale
