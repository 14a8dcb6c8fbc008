#pragma once
/// A row for an order at a feed mill. It hides when the order is done. The tutorial's order takes 9 seconds.

#include "core/ProgressSlider.h"
#include "engine/scene/GameObject.h"
#include "server/records/Mills.h"

namespace harvale {

class ActiveGrindingRow : public Component {
    HARVALE_COMPONENT(ActiveGrindingRow)
public:
    Event<> onFinished;

    void LoadActiveMiningData(const CropGrinding& order);

protected:
    void OnEnable() override;
    void OnFrame() override;

private:
    void StartTimer(float seconds, float secondsDone);
    void onFinishedCallBack();

    Needed<Image> miningImage;
    Needed<Text> miningNameTxt, miningAmountTxt, miningFeeTxt;
    Needed<Text> minigStatusTxt;
    Needed<Image> miningStatusImage;
    Needed<GameObject> progressBar;
    Needed<ProgressSlider> progressSlider;
    bool isOnboarding = false;
    bool updateTime = false;  // the mill is working on the order
};

}  // namespace harvale
