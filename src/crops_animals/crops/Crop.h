#pragma once
/// A field or fruit tree that the player tends, from sowing to harvest.
///
///     crop->Sow(CropType::cornCrop);     // or WaterCrop(), or SelectCrop() to harvest
///
/// Each step reserves what it takes, sends the farmer (only the tractor works without him), then asks the server. After
/// a failure, the plot shows what the server lists there, or else its state before. A step that isn't possible now does
/// nothing, or says why.

#include "crops_animals/Spending.h"
#include "crops_animals/crops/CropKeeper.h"
#include "crops_animals/crops/CropView.h"
#include "farm/scene/RestoredCrop.h"
#include "session/AssetInfo.h"

namespace harvale {

class Crop : public RestoredCrop {
    HARVALE_COMPONENT(Crop)
public:
    enum class State { Empty, Sowing, Dry, Watering, Growing, Ripe, Queued, Harvesting };
    State GetState() const { return state; }

    bool isTree = false;
    int cropId = 0;  ///< id of the server's record; 0 for none
    CropType currentCropType = CropType::cornCrop;

    /// Handles a tap, or a tool that passes: harvests what is ripe, and sows an empty field with the seeds in the
    /// player's hand.
    void SelectCrop();
    void Sow(CropType type);
    void WaterCrop();
    /// Shows a clock on the plot for a moment, so that the player finds it.
    void PointOut() { StartRoutine(ShowClockForAMoment()); }

    /// Makes a ripe field wait for the tractor (see TractorQueue.h).
    void EnableLoadStateForTractorHarvest();
    Routine HarvestWithTractor();

    void UpdateLandCropStatus(const LandCrop& crop) override { Restore(PlotCrop::Of(crop)); }
    void UpdateTreeCropStatus(const TreeCrop& crop) override { Restore(PlotCrop::Of(crop)); }
    void Clear() override;
    bool IsAtWork() const override {
        return state == State::Sowing || state == State::Watering || state == State::Queued ||
               state == State::Harvesting;
    }

    /// The rule for the present crop, if the server has one.
    Maybe<CropRule> Rule() const;
    ExpectedHarvest Harvested() const { return HarvestOf(Info().id, SeedId()); }
    const AssetInfo& Info() const { return GetComponent<PlacedAsset>()->info; }
    const ProgressSlider& Timer() const { return view->Timer(); }

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    void Enter(State next);
    void Restore(const PlotCrop& crop);
    Ref<Crop> Present(const AssetInfo& where);
    void ReturnTo(State before, const PlotAnswer& answer, const AssetInfo& where);
    void Grow(int id, int seconds);
    void OnCropFinished() { Enter(State::Ripe); }
    void Begin(State step, const std::string& sign);
    Routine ShowStep(State step, std::string sign);
    Routine ShowClockUntilRelease();
    Routine ShowClockForAMoment();

    /// Gives the farmer a chore that reserves `amount` of the asset, and calls `done` at its end.
    void SendFarmer(const char* animation, const std::string& assetId, int amount, std::function<void()> done);
    Task<> AskToSow(std::string seedId, int amount);
    Task<> AskToWater(CropRule rule);
    void Harvest();
    Task<> AskToHarvest();
    Plot AsPlot() const { return {Info().positionId, Info().id, isTree, cropId}; }
    std::string SeedId() const { return isTree ? "" : GetCropId(currentCropType); }

    Ref<CropView> view;
    Needed<GameObject> seedingPointsHolder;  ///< the farmer stands on its first child
    State state = State::Empty;
};
HARVALE_ENUM(Crop::State, Empty, Sowing, Dry, Watering, Growing, Ripe, Queued, Harvesting)

}  // namespace harvale
