#include "lobby/invitations/ReferralPopUi.h"

#include <algorithm>

#include "analytics/MobileAnalyticsService.h"
#include "core/HV_Timer.h"
#include "core/ImageLoadHelper.h"
#include "core/WebView.h"
#include "core/constants/SceneNames.h"
#include "engine/base/Clock.h"
#include "lobby/invitations/InviteEarnUi.h"
#include "server/records/Account.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"
#include "session/LoadGameData.h"
#include "session/OnboardingLevel.h"

namespace harvale {
namespace {

const SpecialEventConfig& SpecialEvent() {
    return AllAssetsData::instance()->launchData->settings.special_event_config;
}

/// True if the player has joined by a friend's link, and his account is only a few days old.
bool IsNewFriend() {
    const Shared<UserProfile> profile = AllAssetsData::instance()->userProfile;
    if (!profile || profile->referral_uid.empty()) return false;
    const int daysAsNew = AllAssetsData::instance()->launchData->settings.trial_assets_config.expiry;
    const std::string today = HV_Timer::instance()->GetCurrentTime().Text(date_form::shortDate);
    return HV_Timer::GetTimeDiffInDays(profile->created_at, today) <= daysAsNew;
}

}  // namespace

HARVALE_DEFINE_COMPONENT(ReferralPopUi, Component, isClosed, holder, referralPopupHolder, specialEventPopupHolder,
                         trailAssetPopupHolder, newUserDiscountHolder, closeBtn, referralBtn, eventViewBtn,
                         trailAssetBtn, newUserDiscountViewBtn, specialEventName, eventImage, slidingSpeed, wayIn)

void ReferralPopUi::OnStart() {
    if (!AllAssetsData::exists()) return;  // no game data: this scene is about to be left
    ChooseCard()->SetActive(true);
    BindButtons();
    ShowEvent();
}

Ref<GameObject> ReferralPopUi::ChooseCard() const {
    const bool hasLink = MobileAnalyticsService::instance()->isDynamicLinkReceived();
    if (hasLink && OnboardingLevel::OnServer() != OnboardingLevel::complete) return trailAssetPopupHolder;
    if (IsNewFriend()) return newUserDiscountHolder;
    return SpecialEvent().enabled ? specialEventPopupHolder : referralPopupHolder;
}

void ReferralPopUi::ShowEvent() {
    const SpecialEventConfig& event = SpecialEvent();
    if (!event.enabled) return;
    specialEventName->SetText(event.name);
    ImageLoadHelper::LoadImage(event.image_url, eventImage, 0, true);
}

// --- Where it leads --------------------------------------------------------------------------------------------------

void ReferralPopUi::BindButtons() {
    closeBtn->onClick.Add([this] { Close(); });
    referralBtn->onClick.Add([this] { OnReferralBtnClick(); });
    newUserDiscountViewBtn->onClick.Add([] { WebView::instance()->OpenStorePage(); });
    trailAssetBtn->onClick.Add([this] { FreeTrialOnAssetClicked(); });
    eventViewBtn->onClick.Add([] {
        const SpecialEventConfig& event = SpecialEvent();
        WebView::instance()->OpenWebView(event.name, event.web_view_url);
    });
}

void ReferralPopUi::OnReferralBtnClick() {
    InviteEarnUi::instance()->Open();
    Close();
}

/// Forgets the link that has brought the player here: it would skip the tutorial, at whose end he gets the asset.
void ReferralPopUi::FreeTrialOnAssetClicked() {
    MobileAnalyticsService::instance()->ResetDeepLink();
    MobileAnalyticsService::instance()->ResetDynamicLinkBool();
    Close();
    LoadGameData::instance()->EnableSceneTransitionLoadingPage();
    World::Get().LoadSceneInBackground(farmScene);
}

// --- Sliding ---------------------------------------------------------------------------------------------------------

/// Slides in anew when the display around the farm comes back, unless the player has closed the card.
void ReferralPopUi::OnEnable() {
    PlaceAt(0);
}

void ReferralPopUi::OnFrame() {
    const float goal = isClosed ? 0 : 1;
    if (shownPart == goal) return;
    const float step = Clock::Get().FrameSeconds() * slidingSpeed;
    PlaceAt(std::clamp(isClosed ? shownPart - step : shownPart + step, 0.0F, 1.0F));
}

void ReferralPopUi::PlaceAt(float part) {
    shownPart = part;
    holder->rect()->SetAnchoredPosition({wayIn * (1 - part), 0});
    holder->SetActive(!isClosed || part > 0);
}

}  // namespace harvale
