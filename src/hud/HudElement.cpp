#include "hud/HudElement.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/scene/GameObject.h"
#include "engine/ui/Canvas.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(HudElement, Component, place, hidesBehindSideMenu, hidesBehindBottomMenu, hidesBehindToast,
                         waitsForSideMenu, servesTutorial, servesWalks, secondsToFade)

void HudElement::OnCreate() {
    group = object().GetOrAddComponent<CanvasGroup>();
    all.push_back(this);
}

void HudElement::OnDestroy() {
    std::erase(all, this);
}

void HudElement::Show(bool isWanted) {
    const float goal = isWanted ? 1 : 0;
    if (alpha == goal) return;
    const float step = alpha < 0 ? 1 : Clock::Get().UnscaledFrameSeconds() / secondsToFade;
    alpha = isWanted ? std::min(std::max(alpha, 0.0F) + step, 1.0F) : std::max(alpha - step, 0.0F);
    group->alpha = alpha;
    group->takesTaps = isWanted;
    object().SetActive(alpha > 0);
}

}  // namespace harvale
