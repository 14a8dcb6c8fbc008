#pragma once
/// A step of the ladder: how many friends it takes, what it brings, and how far the player has come from the step
/// below.

#include "engine/ui/Graphic.h"
#include "lobby/invitations/ReferralLadder.h"

namespace harvale {

class ReferralStage : public Component {
    HARVALE_COMPONENT(ReferralStage)
public:
    void InitRewardStep(const LadderStage& stage);

private:
    Needed<Text> referralStageNumber, xpText;
    Needed<Image> disc, filling;
    std::vector<Ref<Image>> assetImagePlaceholders;
    std::vector<Ref<Text>> referralLadderBonus;  ///< amounts, one on each of the pictures
};

}  // namespace harvale
