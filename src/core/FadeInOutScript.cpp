#include "core/FadeInOutScript.h"

#include <algorithm>

#include "engine/base/Clock.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(FadeInOutScript, Component, (OpenAnimation, CloseAnimation), panelCanvasGroup,
                                      counterpart, animCurve, speed)

namespace {

constexpr float longestStep = 0.05F;  // seconds: the first frames of a scene take long, and would skip the fade

}  // namespace

void FadeInOutScript::OpenAnimation() {
    if (counterpart) counterpart->object().SetActive(false);
    panelCanvasGroup->alpha = animCurve.At(0);
    panelCanvasGroup->object().SetActive(true);
    RestartRoutine(fadingIn, FadeIn());
}

void FadeInOutScript::CloseAnimation() {
    RestartRoutine(fadingOut, FadeOut());
}

Routine FadeInOutScript::FadeIn() {
    while (counterpart && counterpart->Remains() > 0) co_await EndOfFrame();
    float time = 0;
    do {
        time += Clock::Get().UnscaledFrameSeconds() * speed;
        panelCanvasGroup->alpha = animCurve.At(time);
        co_await EndOfFrame();
    } while (time <= 1);
}

Routine FadeInOutScript::FadeOut() {
    for (float time = 1; time > 0;) {
        time -= std::min(longestStep, Clock::Get().UnscaledFrameSeconds()) * speed;
        panelCanvasGroup->alpha = animCurve.At(time);
        co_await EndOfFrame();
    }
    co_await EndOfFrame();
    panelCanvasGroup->object().SetActive(false);
    if (counterpart) counterpart->object().SetActive(true);
}

}  // namespace harvale
