#pragma once
/// An order at a feed mill. It goes when its time is over. That of the tutorial needs no more than 9 seconds.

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
    bool updateTime = false;  // it is being ground
};

}  // namespace harvale
