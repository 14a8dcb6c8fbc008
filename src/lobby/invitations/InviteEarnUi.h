#pragma once
/// Invite and earn: the player's link, the friends who came by it, and what they have brought.

#include <optional>

#include "core/Latest.h"
#include "core/Panel.h"
#include "core/widgets/CardList.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Toggle.h"
#include "server/records/Referral.h"

namespace harvale {

class InviteEarnUi : public SingletonMono<InviteEarnUi, Panel> {
    HARVALE_COMPONENT(InviteEarnUi)
public:
    /// Sends the invitation by that app; see ReferralTree.h.
    void ShareSocial(const std::string& social);

protected:
    RegisteredPanel Registration() override;
    void OnStart() override;
    /// A notice instead while the server has the feature switched off.
    bool OnOpening() override;
    void OnOpened() override;

private:
    void ShowLink();
    std::string GetContent() const;
    void ReferralCopy();
    Task<> LoadReferrals();
    void UpdateReferalData();

    Needed<Toggle> inviteTab;
    Needed<Text> referralUrl, referralContentText;
    Needed<Image> shareImage;  ///< what goes along with the invitation
    Needed<Button> referralCopyBtn, learnMoreButton, inviteNowBtn, tryAgainBtn;
    Needed<GameObject> loadError;
    Needed<GameObject> loadingPanel, earned;
    std::vector<Ref<Text>> totalEarned;
    Needed<Text> referralCommissionValue, referralAssetWorth, referralsCount, referralsToNextUnlockCount;
    Needed<CardList> referralHistory, ladder;
    Needed<GameObject> leftExtension;  ///< for long ladders
    int perPageCount = 30;

    std::optional<ReferralLadderData> referralLadderData;  // none until it has come
    Latest loads{*this};
};

}  // namespace harvale
