#include "lobby/levels/XPLevelUpDoneView.h"

#include "core/ImageLoadHelper.h"
#include "hud/sharing/SharePicture.h"
#include "hud/sharing/SharingText.h"
#include "server/Deployment.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(XPLevelUpDoneView, Panel, shareButton, levelNameText, descriptionText, badgeImage, tempImage)

void XPLevelUpDoneView::OnStart() {
    shareButton->onClick.Add([this] { Share(); });
}

void XPLevelUpDoneView::Show(const XPStats& currentLevel) {
    league = currentLevel.league;
    levelNameText->SetText(fmt::format("Level {}", currentLevel.level));
    descriptionText->SetText("Congratulations! you are now at level " + league + " !");
    ImageLoadHelper::LoadImage(currentLevel.badge_url, badgeImage, 0, true);
    Open();
}

void XPLevelUpDoneView::Share() {
    const std::string picture = Deployment::Current().pictureHost + SocialSharingConst::XP_LEVElUP_SHARING_IMAGE_URL;
    Run(ShareForXpLevelup(league, picture, tempImage));
    Close();
}

}  // namespace harvale
