#pragma once
/// What is seen of a crop: seeds that wait for water, the three models of its growth, and the mark above it. Fields and
/// trees of visited farms have only this; on the own farm `Crop` tells it what to show.

#include <functional>

#include "core/ProgressSlider.h"
#include "crops_animals/crops/CropRules.h"
#include "crops_animals/crops/PlotCrop.h"
#include "farm/scenery/FarmMark.h"

namespace harvale {

class CropView : public Component {
    HARVALE_COMPONENT(CropView)
public:
    /// Whatever the server's record says. `onRipe` is called once, perhaps at once.
    void Show(const PlotCrop& crop, std::function<void()> onRipe = {});

    void ShowNothing();
    /// The seeds of a field, or a tree, wait for water.
    void ShowDry();
    void StartGrowth(const std::string& seedId, int seconds, int secondsDone, std::function<void()> onRipe);

    /// What is under way there, in place of what is to be done: an icon or "model:tractor".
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

    Ref<GameObject> seedsObj;                             ///< of a field
    Ref<GameObject> defaultCropHolder, carrotCropHolder;  ///< each with three models
    Needed<GameObject> progressBarObj;                    ///< the pill with the time
    Needed<Text> statsTxt, statsTitleTxt;
    Ref<ProgressSlider> tractorStatus;  ///< of a field
    Needed<FarmMark> statusCanvas;

    Ref<ProgressSlider> progressSlider;  // on the plot itself: it only counts while that is active
    Ref<GameObject> holder;              // of the present crop
    std::string restingMark;             // what is to be done there; "" for nothing
    int growStage = 0;
    double shownSeconds = 0;
};

}  // namespace harvale
