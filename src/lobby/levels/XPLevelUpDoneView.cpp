#include "lobby/levels/XPLevelUpDoneView.h"

#include "core/ImageLoadHelper.h"
#include "hud/sharing/SharePicture.h"
#include "hud/sharing/SharingText.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(XPLevelUpDoneView, Panel, shareButton, levelNameText, descriptionText, badgeImage, tempImage,
                         level)

void XPLevelUpDoneView::OnStart() {
    Panel::OnStart();
    shareButton->onClick.Add([this] { Share(); });
}

void XPLevelUpDoneView::Show(const XPStats& currentLevel) {
    level = currentLevel.level;
    levelNameText->SetText("Level " + std::to_string(level));
    descriptionText->SetText("Congratulations! you are now at level " + currentLevel.league + " !");
    ImageLoadHelper::LoadImage(currentLevel.badge_url, badgeImage, 0, true);
    Open();
}

void XPLevelUpDoneView::Share() {
    Run(ShareForXpLevelup(level, SocialSharingConst::XP_LEVElUP_SHARING_IMAGE_URL, tempImage));
    Close();
}

}  // namespace harvale
