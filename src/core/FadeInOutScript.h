#pragma once
/// The layer that covers the whole screen while one scene gives way to another. Scenes may lack it. A paused game
/// doesn't stop it.

#include "engine/scene/Curve.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Canvas.h"

namespace harvale {

class FadeInOutScript : public SingletonMono<FadeInOutScript> {
    HARVALE_COMPONENT(FadeInOutScript)
public:
    void OpenAnimation();   ///< covers the screen
    void CloseAnimation();  ///< uncovers it and hides the layer

private:
    Routine FadeIn();
    Routine FadeOut();

    Needed<CanvasGroup> panelCanvasGroup;  ///< the layer, which is switched off: not the own object
    /// Says the same as the layer in another place: it goes before the layer comes, and comes once that has gone.
    Ref<CanvasGroup> counterpart;
    Curve animCurve;  ///< from clear at 0 to covering at 1
    float speed = 3;  ///< of the curve's time, each second
    RoutineId fadingIn, fadingOut;
};

}  // namespace harvale
