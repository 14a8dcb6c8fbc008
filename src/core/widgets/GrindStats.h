#pragma once
/// Shows the remaining time of the `ProgressSlider` on its object, and in the end "Completed".

#include "core/ProgressSlider.h"

namespace harvale {

class GrindStats : public Component {
    HARVALE_COMPONENT(GrindStats)
protected:
    void OnFrame() override;

private:
    Needed<Text> statsTxt;
    bool restrict = false;  // keeps "Completed", even if the bar starts again
};

}  // namespace harvale
