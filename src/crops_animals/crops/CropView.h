#pragma once
/// What is seen of a crop: seeds that wait for water, the three models of its growth, and the mark above it. `Crop`
/// tells it what to show, and `CoPlayerCrop` on visited farms.

#include <functional>

#include "core/ProgressSlider.h"
#include "crops_animals/crops/CropRules.h"
#include "crops_animals/crops/PlotCrop.h"
#include "farm/scenery/FarmMark.h"

namespace harvale {

class CropView : public Component {
    HARVALE_COMPONENT(CropView)
public:
    /// Shows the crop as the server's record says. Calls `onRipe` once a growing crop is ripe, perhaps at once.
    void Show(const PlotCrop& crop, std::function<void()> onRipe = {});

    void ShowNothing();
    /// Shows that the seeds of a field, or a tree, need water.
    void ShowDry();
    void StartGrowth(const std::string& seedId, int seconds, int secondsDone, std::function<void()> onRipe);

    /// Shows what is under way on the plot, in place of `restingMark`: an icon, or a model such as "model:tractor".
    void ShowMark(const std::string& sign);
    void ShowTractor(float seconds);
    void ShowRestingMark() { ShowMark(restingMark); }
    const ProgressSlider& Timer() const { return *progressSlider; }

protected:
    void OnCreate() override;
    void OnFrame() override;

private:
    void Rest(const std::string& mark);
    Routine Sprout();
    void NameProduce(const std::string& seedId) const;
    void ShowRipe();
    void ShowStage(int stage);
    Routine ShrinkAway(Ref<GameObject> plants);
    void ShowRemainingTime();

    Ref<GameObject> seedsObj;                             ///< null for trees
    Ref<GameObject> defaultCropHolder, carrotCropHolder;  ///< each with three models
    Needed<GameObject> progressBarObj;                    ///< the pill with the time
    Needed<Text> statsTxt, statsTitleTxt;
    Ref<ProgressSlider> tractorStatus;  ///< null for trees
    Needed<FarmMark> statusCanvas;

    Ref<ProgressSlider> progressSlider;  // on the plot itself: it only counts while that is active
    Ref<GameObject> holder;              // the models of the present crop
    std::string restingMark;             // icon for what is to be done there; "" for nothing
    int growStage = 0;
    double shownSeconds = 0;
};

}  // namespace harvale
