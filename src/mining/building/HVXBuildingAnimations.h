#pragma once
/// The token machine and the mining hut beside it show that work goes on: the one while HVX is mined, the other while
/// the player's miner is away. Stands on the parent of both.

#include "engine/world/Timeline.h"

namespace harvale {

class HVXBuildingAnimations : public Component {
    HARVALE_COMPONENT(HVXBuildingAnimations)
public:
    /// `type` is "HVX" or "Asset". The kind that was last said to run is the one that shows.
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
