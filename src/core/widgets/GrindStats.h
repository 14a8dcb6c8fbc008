#pragma once
/// Says beside a timed bar how long it still takes, and in the end that it is done.

#include "core/ProgressSlider.h"

namespace harvale {

class GrindStats : public Component {
    HARVALE_COMPONENT(GrindStats)
protected:
    void OnFrame() override;

private:
    Needed<Text> statsTxt;
    bool restrict = false;  // "Completed" stays, whatever the bar does then
};

}  // namespace harvale
