#pragma once
/// Covers the whole screen with a layer while the game changes from one scene to another. Not every scene has one. The
/// layer also fades while the game is paused.

#include "engine/scene/Curve.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Canvas.h"

namespace harvale {

class FadeInOutScript : public SingletonMono<FadeInOutScript> {
    HARVALE_COMPONENT(FadeInOutScript)
public:
    void OpenAnimation();   ///< fades the layer in
    void CloseAnimation();  ///< fades the layer out, then hides it

private:
    Routine FadeIn();
    Routine FadeOut();

    Needed<CanvasGroup> panelCanvasGroup;  ///< the layer; must be on another object, as it gets hidden
    /// Element of the scene that the layer shows, too, such as a title. It fades out before the layer fades in, and is
    /// shown again once the layer is hidden.
    Ref<CanvasGroup> counterpart;
    Curve animCurve;  ///< the layer's opacity, from clear at time 0 to opaque at time 1
    float speed = 3;  ///< how much of the curve's time passes in a second
    RoutineId fadingIn, fadingOut;
};

}  // namespace harvale
