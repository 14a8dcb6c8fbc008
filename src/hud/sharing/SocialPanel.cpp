#include "hud/sharing/SocialPanel.h"

#include "core/HV_Core.h"
#include "core/WebView.h"
#include "core/ports/OwnSites.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(SocialPanel, Panel, (OpenSocialLink), backgroundCloseBtn, hvArmyBtn, socialUrls)

void SocialPanel::OnStart() {
    backgroundCloseBtn->onClick.Add([this] { Close(); });
    hvArmyBtn->onClick.Add([] {
        WebView::instance()->OpenWebView("HV Army",
                                         AllAssetsData::instance()->launchData->settings.web_View_Urls.armyApp);
    });
}

void SocialPanel::OpenSocialLink(int linkIndex) {
    const std::string& url = socialUrls.at(size_t(linkIndex));
    HV_Core::OpenLink(url.starts_with('/') ? ownSites->publicSite + url : url);
}

}  // namespace harvale
