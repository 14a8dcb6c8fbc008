/*
 * Draws one step of the ladder from a LadderStage: its number, XP and progress, and a picture with
 * an amount for each asset that has a slot.
 */
#include "lobby/invitations/ReferralStage.h"

#include "core/ImageLoadHelper.h"
#include "session/AllAssetsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ReferralStage, Component, referralStageNumber, xpText, disc, filling, assetImagePlaceholders,
                         referralLadderBonus)

void ReferralStage::InitRewardStep(const LadderStage& stage) {
    referralStageNumber->SetText(std::to_string(stage.stage));
    xpText->SetText(fmt::format("{} XP", stage.xp));
    xpText->object().SetActive(stage.xp != 0);
    disc->state = stage.way >= 1 ? "done" : "";
    filling->SetFillAmount(stage.way);
    // Goes through the slots, not the assets: with 3 slots and 1 asset, the last two are hidden
    // with their parents, and assets beyond the last slot are not shown. `referralLadderBonus`
    // shares the index, so it needs a text for each slot in use.
    for (size_t i = 0; i < assetImagePlaceholders.size(); ++i) {
        const bool isThere = i < stage.assets.size();
        assetImagePlaceholders[i]->object().parent()->SetActive(isThere);
        if (!isThere) continue;
        const Shared<AssetDetails> asset = AllAssetsData::instance()->GetAssetDetails(stage.assets[i].first);
        ImageLoadHelper::LoadImage(asset ? asset->image : "", assetImagePlaceholders[i], 0, true);
        referralLadderBonus[i]->SetText(std::to_string(stage.assets[i].second));
    }
}

}  // namespace harvale
