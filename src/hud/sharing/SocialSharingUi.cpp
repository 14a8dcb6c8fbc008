#include "hud/sharing/SocialSharingUi.h"

#include "analytics/AnalyticsConst.h"
#include "analytics/MobileAnalyticsService.h"
#include "core/ImageLoadHelper.h"
#include "core/PictureStore.h"
#include "core/ports/Lobby.h"
#include "core/ports/Session.h"
#include "core/ports/ShownFarm.h"
#include "engine/host/Services.h"
#include "hud/sharing/SharePicture.h"
#include "session/prompts/TwoFactorChecker.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(SocialSharingUi, Panel, headerTxt, messageTxt, image, shareBtn)

bool ShowSharingScreen(const SharedMoment& moment) {
    if (lobbyPort.isInLobby() || shownFarm != FarmType::PLAYER_FARM || !SocialSharingUi::exists()) return false;
    if (TwoFactorChecker::exists() && TwoFactorChecker::instance()->isOpened) return false;
    SocialSharingUi::instance()->ShowSharingUi(moment);
    return true;
}

void SocialSharingUi::OnStart() {
    shareBtn->onClick.Add([this] { ShareMsg(); });
}

/// Can't be opened by name: it needs a moment to share.
RegisteredPanel SocialSharingUi::Registration() {
    RegisteredPanel entry = Panel::Registration();
    entry.open = nullptr;
    return entry;
}

void SocialSharingUi::ShowSharingUi(const SharedMoment& moment) {
    headerTxt->SetText(moment.text.header);
    messageTxt->SetText(FillIn(moment.text.message, moment.figures));
    sharingMessage = FillIn(moment.text.sharingMessage, moment.figures);
    ShowPicture(PickPicture(moment.text, moment.assetId), moment.assetId);
    Open();
    MobileAnalyticsService::instance()->LogPlayerEvent(AnalyticsConst::SOCIAL_SHARE_POPUP);
}

/// Falls back to the asset's own picture: the host doesn't have one of every asset.
void SocialSharingUi::ShowPicture(const std::string& address, const std::string& assetId) {
    ImageLoadHelper::LoadImage(address, image, 0, true);
    if (assetId.empty()) return;
    PictureStore::Get()->Load(address, 0, [image = Ref<Image>(image), address, assetId](const auto& picture) {
        if (picture || !image || image->address() != address) return;
        ImageLoadHelper::LoadImage(sessionPort.assetPicture(assetId), image, 0, true);
    });
}

void SocialSharingUi::ShareMsg() {
    SharePicture(image, sharingMessage);
    if (!Services::Options().IsOnPhone()) Close();
}

}  // namespace harvale
