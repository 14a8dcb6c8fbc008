#pragma once
/// An order at a feed mill. It goes when its time is over.

#include "core/ProgressSlider.h"
#include "server/records/Mills.h"

namespace harvale {

class ActiveGrindingRow : public Component {
    HARVALE_COMPONENT(ActiveGrindingRow)
public:
    void LoadActiveMiningData(const CropGrinding& order);

protected:
    void OnFrame() override;

private:
    void onFinishedCallBack();

    Needed<Image> miningImage;
    Needed<Text> miningNameTxt, miningAmountTxt, miningFeeTxt;
    Needed<Text> minigStatusTxt;
    Needed<Image> miningStatusImage;
    Needed<GameObject> progressBar;
    Needed<ProgressSlider> progressSlider;
    bool updateTime = false;  // it is being ground
};

}  // namespace harvale
