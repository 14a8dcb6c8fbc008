#include "mining/building/HVXBuildingAnimations.h"

#include "mining/Miner.h"
#include "mining/jobs/MiningAvatarStatus.h"
#include "mining/panel/MiningPanelUi.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(HVXBuildingAnimations, Component, miningTimeline, assetMiningSequence, hvxMiningSequence,
                         isHVXMiningOn, isAssetMiningOn)

void HVXBuildingAnimations::OnStart() {
    const auto follow = [this](bool isRunning, int, const std::string& type) {
        HandleBuildingAnimationForAssetMining(isRunning, type);
    };
    Listen(*MiningPanelUi::OnActiveMiningHVXStatus, follow);
    Listen(*MiningAvatarStatus::OnAvatarWorkStatus, follow);
    const bool isMining = MiningPanelUi::exists() && MiningPanelUi::instance()->IsHvxMiningRunning();
    HandleBuildingAnimationForAssetMining(isMining, "HVX");
    HandleBuildingAnimationForAssetMining(Miner::instance()->IsAway(), "Asset");
}

/// When one kind of work ends, shows the other if it still runs.
void HVXBuildingAnimations::HandleBuildingAnimationForAssetMining(bool isRunning, const std::string& type) {
    const bool isHvx = type == "HVX";
    (isHvx ? isHVXMiningOn : isAssetMiningOn) = isRunning;
    if (!isHVXMiningOn && !isAssetMiningOn) return miningTimeline->Stop();
    PlaySequence(isHvx == isRunning ? hvxMiningSequence : assetMiningSequence);
}

void HVXBuildingAnimations::PlaySequence(const std::string& sequence) {
    if (miningTimeline->IsPlaying() && miningTimeline->Asset() == sequence) return;
    miningTimeline->Stop();
    miningTimeline->PlayAsset(sequence);
}

}  // namespace harvale
