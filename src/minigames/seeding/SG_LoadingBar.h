#pragma once
/// Fills while a round is being registered. When it is full the countdown begins, though the server may still be
/// thinking: the round itself waits for its answer.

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
