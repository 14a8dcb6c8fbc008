#pragma once
/// The panel "Invite and earn": the player's link, the friends who have joined by it, and what he has earned with them.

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
    /// Sends the invitation by an app; ReferralTree.h has the names.
    void ShareSocial(const std::string& social);

protected:
    RegisteredPanel Registration() override;
    void OnStart() override;
    /// Shows a message in place of the panel while the server has the feature switched off.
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
    Needed<Image> shareImage;  ///< picture that is sent with the invitation
    Needed<Button> referralCopyBtn, learnMoreButton, inviteNowBtn, tryAgainBtn;
    Needed<GameObject> loadError;
    Needed<GameObject> loadingPanel, earned;
    std::vector<Ref<Text>> totalEarned;
    Needed<Text> referralCommissionValue, referralAssetWorth, referralsCount, referralsToNextUnlockCount;
    Needed<CardList> referralHistory, ladder;
    Needed<GameObject> leftExtension;  ///< shows from `perPageCount` friends on
    int perPageCount = 30;

    std::optional<ReferralLadderData> referralLadderData;  // none until it is loaded
    Latest loads{*this};
};

}  // namespace harvale
