#include "farm/scenery/ScareCrowBotAnimation.h"

#include "engine/base/Clock.h"
#include "farm/scene/GameManager.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ScareCrowBotAnimation, Component, wanderTimer, wheelSpeed)

void ScareCrowBotAnimation::OnFrame() {
    const float seconds = Clock::Get().FrameSeconds();
    if (!wheel) wheel = object().FindDescendant("wheel");
    if (wheel && agent->HasPath()) wheel->transform.Rotate({wheelSpeed * seconds, 0, 0});
    timer += seconds;
    if (timer < wanderTimer) return;
    timer = 0;
    agent->SetDestination(GameManager::instance()->GetRandomWalkablePos());
}

}  // namespace harvale
