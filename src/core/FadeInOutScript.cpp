#include "core/FadeInOutScript.h"

#include "engine/base/Clock.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(FadeInOutScript, Component, (OpenAnimation, CloseAnimation), panelCanvasGroup,
                                      animCurve, speed)

void FadeInOutScript::OpenAnimation() {
    panelCanvasGroup->object().SetActive(true);
    RestartRoutine(fadingIn, FadeIn());
}

void FadeInOutScript::CloseAnimation() {
    RestartRoutine(fadingOut, FadeOut());
}

Routine FadeInOutScript::FadeIn() {
    float time = 0;
    do {
        time += Clock::Get().UnscaledFrameSeconds() * speed;
        panelCanvasGroup->alpha = animCurve.At(time);
        co_await EndOfFrame();
    } while (time <= 1);
}

Routine FadeInOutScript::FadeOut() {
    for (float time = 1; time >= 0.1F;) {
        time -= Clock::Get().UnscaledFrameSeconds() * speed;
        panelCanvasGroup->alpha = animCurve.At(time);
        co_await EndOfFrame();
    }
    co_await EndOfFrame();
    panelCanvasGroup->object().SetActive(false);
}

}  // namespace harvale
