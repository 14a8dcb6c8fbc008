#pragma once
/// Pops a panel open and shut: its size and opacity follow one curve.
///
///     panelAnimator->Show(holder);
///     panelAnimator->Hide(holder);
///
/// Also runs while the game is paused by a time scale of 0. The template `core/Panel` has this component on its object
/// "Frame".

#include <functional>
#include <vector>

#include "engine/scene/Curve.h"
#include "engine/ui/Canvas.h"

namespace harvale {

class PanelAnimator : public Component {
    HARVALE_COMPONENT(PanelAnimator)
public:
    /// Opens the panel unless it is open. `holder`, which may be this object, is hidden while the panel is closed.
    void Show(Ref<GameObject> holder);
    /// Closes the panel when it is open or just opening, then hides the holder and calls `onHidden`. If the panel is
    /// opened again before that, `onHidden` is called first.
    void Hide(Ref<GameObject> holder, std::function<void()> onHidden = {});
    /// True once the panel has its full size, until it begins to close.
    bool panelOpened() const { return phase == Phase::Open; }

protected:
    void OnFrame() override;
    void OnDisable() override;

private:
    enum class Phase { Closed, Opening, Open, Closing };

    void ShowAt(float newTime);
    void SetSize(float size);
    void FinishOpening();
    void FinishClosing();
    void CallOnHidden();
    void SetLeaving(bool isLeaving);

    Ref<CanvasGroup> panelCanvasGroup;   // by default on the own object; without one only the size changes
    std::vector<Ref<GameObject>> pages;  // objects outside of this one that are scaled with it
    /// Size and opacity over time. Must be exactly 1 at time 1, and at most 0.1 at time 0.25, where a closing panel is
    /// hidden.
    Curve animCurve{std::vector<Vec2>{{0, 0}, {0.25F, 0.08F}, {0.75F, 1.03F}, {1, 1}}};
    float speed = 3;  // how much of the curve's time passes in a second
    float time = 0;   // current time on the curve
    Phase phase = Phase::Closed;
    Ref<GameObject> leavingHolder;  // hidden at the end of `Closing`
    std::function<void()> onHidden;
};

}  // namespace harvale
