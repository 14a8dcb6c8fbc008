#pragma once
/// Animates the token machine while HVX is mined, or the mining hut beside it while the player's miner is at work.
/// Belongs on the parent of both.

#include "engine/world/Timeline.h"

namespace harvale {

class HVXBuildingAnimations : public Component {
    HARVALE_COMPONENT(HVXBuildingAnimations)
public:
    /// `type`: "HVX" or "Asset". If both are running, only the one that was reported last is animated.
    void HandleBuildingAnimationForAssetMining(bool isRunning, const std::string& type);

protected:
    void OnStart() override;

private:
    void PlaySequence(const std::string& sequence);

    Needed<Timeline> miningTimeline;
    std::string assetMiningSequence = "miningAssets", hvxMiningSequence = "miningTokens";
    bool isHVXMiningOn = false, isAssetMiningOn = false;
};

}  // namespace harvale
