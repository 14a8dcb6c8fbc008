/*
 * Fills the panel from two sources: the launch settings give the link, text and picture at the
 * start, and a server request gives the friends and rewards. LoadReferrals stores a good reply in
 * `referralLadderData`, and UpdateReferalData draws from that copy, so a reopened panel has
 * numbers to show before the new reply is in. `loads` gives each request a turn, by which a reply
 * that no longer counts is dropped. Copying and sharing read the link back from the text of
 * `referralUrl`, so ShowLink must have run before them.
 */
#include "lobby/invitations/InviteEarnUi.h"

#include <algorithm>

#include "analytics/AnalyticsConst.h"
#include "analytics/MobileAnalyticsService.h"
#include "core/CopyToClipboard.h"
#include "core/ImageLoadHelper.h"
#include "core/WebView.h"
#include "core/constants/BillboardPanelCodeConst.h"
#include "core/constants/FeatureIdConst.h"
#include "engine/text/Text.h"
#include "hud/PanelButton.h"
#include "lobby/invitations/InviteEarnHistoryItem.h"
#include "lobby/invitations/ReferralStage.h"
#include "lobby/invitations/ReferralTree.h"
#include "server/HV_Requests.h"
#include "server/ShowFailure.h"
#include "server/records/Account.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"

namespace harvale {
namespace {

// Follows the game data without a test, so it needs that data to be loaded. OnStart returns before
// ShowLink when there is none.
const Settings& LaunchSettings() {
    return AllAssetsData::instance()->launchData->settings;
}
// Without a profile the code is empty, and the link and the message then have nothing in the place
// of "{0}".
std::string ReferralCode() {
    const Shared<UserProfile> profile = AllAssetsData::instance()->userProfile;
    return profile ? profile->referral_code : "";
}

}  // namespace

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(InviteEarnUi, Panel, (ShareSocial), inviteTab, referralUrl, referralContentText,
                                      shareImage, referralCopyBtn, learnMoreButton, inviteNowBtn, loadError,
                                      tryAgainBtn, loadingPanel, earned, totalEarned, referralCommissionValue,
                                      referralAssetWorth, referralsCount, referralsToNextUnlockCount, referralHistory,
                                      ladder, leftExtension, perPageCount)

RegisteredPanel InviteEarnUi::Registration() {
    RegisteredPanel entry = Panel::Registration();
    entry.codes = {{BillboardPanelCodeConst::REFERRAL, entry.open}};
    return entry;
}

void InviteEarnUi::OnStart() {
    referralCopyBtn->onClick.Add([this] { ReferralCopy(); });
    inviteNowBtn->onClick.Add([this] {
        inviteTab->Set(true);
        ReferralCopy();
    });
    learnMoreButton->onClick.Add(
        [] { WebView::instance()->OpenWebView("Referral Ladder", LaunchSettings().web_View_Urls.referralLadderBlog); });
    tryAgainBtn->onClick.Add([this] { return LoadReferrals(); });
    if (!AllAssetsData::exists()) return;  // no game data: this scene is about to be left
    ShowLink();
    Run(LoadReferrals());
}

bool InviteEarnUi::OnOpening() {
    return MayUseFeature(FeatureIdConst::FEATURE_INVITE_AND_EARN);
}

void InviteEarnUi::OnOpened() {
    inviteTab->Set(true);
    // Draws the stored data at once, so the panel does not stand empty during the reload below.
    if (referralLadderData) UpdateReferalData();
    // The load from OnStart may still be running when the panel opens. Another one beside it would
    // only repeat the request.
    if (!loads.IsUnderWay()) Run(LoadReferrals());
}

// --- The invitation --------------------------------------------------------------------------------------------------

void InviteEarnUi::ShowLink() {
    const Referral_Details& details = LaunchSettings().referral_details;
    referralUrl->SetText(ReplaceAll(details.inviteUrl, "{0}", ReferralCode()));
    referralContentText->SetText(details.content);
    ImageLoadHelper::LoadImage(details.imageUrl, shareImage, 0, true);
}

/// The message to send, which always ends with the link.
std::string InviteEarnUi::GetContent() const {
    // The "{1}" added here puts the link at the end. "{0}" is filled first, so the inserted link
    // is not searched for it. With the code AB12, "Join with {0}" becomes "Join with AB12", a
    // space and the link.
    const std::string message = LaunchSettings().referral_details.shareMessage + " {1}";
    return ReplaceAll(ReplaceAll(message, "{0}", ReferralCode()), "{1}", referralUrl->text());
}

void InviteEarnUi::ShareSocial(const std::string& social) {
    ReferralTree::Share(social, GetContent(), shareImage);
}

void InviteEarnUi::ReferralCopy() {
    CopyToClipboard::CopyText(referralUrl->text(), false);
    MobileAnalyticsService::instance()->LogPlayerEvent(AnalyticsConst::COPY_REFERRAL_SHARE);
}

// --- Friends and rewards ---------------------------------------------------------------------------------------------

/// Reloads the friends at each opening. The old ones show until the reply comes.
Task<> InviteEarnUi::LoadReferrals() {
    // Passes `loadingPanel` only while there is nothing to show. On a reload the empty Ref leaves
    // it out.
    const Latest::Turn turn = loads.Begin(referralLadderData ? Ref<GameObject>() : loadingPanel);
    loadError->SetActive(false);
    const auto reply = co_await HV_Requests::instance()->GetReferralLadderData();
    // Comes before any member is used again, because the state may have changed during the wait.
    if (!turn.Counts()) co_return;
    // A failed reload keeps the earlier data, so `loadError` appears only if no load has succeeded
    // yet.
    if (reply.success && reply.result) referralLadderData = *reply.result;
    loadError->SetActive(!referralLadderData);
    earned->SetActive(referralLadderData.has_value());
    // A reply that arrives after closing is still stored above, and OnOpened draws it next time. A
    // failure is not reported to a player who has left the panel.
    if (!isOpened) co_return;
    // Chooses by the stored data, not by this reply: if a reload fails, the old numbers are drawn
    // again and no message appears.
    referralLadderData ? UpdateReferalData() : ShowFailure(reply);
}

// Needs `referralLadderData` to be set; both callers test it first.
void InviteEarnUi::UpdateReferalData() {
    const ReferralLadderData& data = *referralLadderData;
    const auto money = [](int amount) { return fmt::format("{} USDT", amount); };
    for (const Ref<Text>& label : totalEarned) label->SetText(money(data.rewardEarned.total));
    referralCommissionValue->SetText(money(data.rewardEarned.commission));
    referralAssetWorth->SetText(money(data.rewardEarned.assets));
    referralsCount->SetText(std::to_string(data.currentStage));
    // With 12 friends and the next asset at 15, this shows 3. If `nextAsset` is not above the
    // count, it shows 0 instead of a negative number.
    referralsToNextUnlockCount->SetText(std::to_string(std::max(data.nextAsset - data.currentStage, 0)));
    referralHistory->Show<InviteEarnHistoryItem>(
        data.history, [](InviteEarnHistoryItem& row, const ReferralLadderHistoryItem& invited) { row.Init(invited); });
    std::vector<LadderStage> stages = ReferralLadder(data.currentStage, data.ladder);
    // Drops the starting stage for 0 friends and others without a reward, but only after the
    // progress has been worked out, as each stage is measured from the one before. With 7 friends
    // and stages at 5 (no reward) and 10, the step for 10 stays at (7 - 5) / (10 - 5) = 0.4.
    std::erase_if(stages, [](const LadderStage& stage) { return !stage.HasReward(); });
    ladder->Show<ReferralStage>(stages,
                                [](ReferralStage& step, const LadderStage& stage) { step.InitRewardStep(stage); });
    leftExtension->SetActive(data.currentStage >= perPageCount);
}

}  // namespace harvale
