#pragma once
/// Fills while a round is being registered. When it is almost full the countdown begins, even without the server's
/// reply: the round itself waits for that.

#include "engine/ui/Graphic.h"

namespace harvale {

class SG_LoadingBar : public Component {
    HARVALE_COMPONENT(SG_LoadingBar)
protected:
    void OnEnable() override { loadingBar->SetFillAmount(0); }
    void OnFrame() override;

private:
    Needed<Image> loadingBar;
};

}  // namespace harvale
