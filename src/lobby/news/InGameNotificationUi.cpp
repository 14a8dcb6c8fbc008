#include "lobby/news/InGameNotificationUi.h"

#include <cmath>

#include "engine/base/Clock.h"
#include "lobby/news/NewsEventsPanelUi.h"

namespace harvale {
namespace {

constexpr int framesOfSwinging = 401, framesOfLeaning = 301;
constexpr float leaningAngle = 10;

}  // namespace

HARVALE_DEFINE_COMPONENT(InGameNotificationUi, Component, bellIcon, notificationCountHolder, notificationCountText,
                         maxAngleOfDeflection, minAngleOfDeflection, SpeedOfPendulum, lightObjectSpeed)

void InGameNotificationUi::OnStart() {
    const Ref<NewsEventsPanelUi> panel = NewsEventsPanelUi::instance();
    if (!panel) return;
    Listen(panel->onNotificationCountChanged, [this] { DisplayNotificationCount(); });
    Listen(panel->onNotificationArrived, [this] { AnimateBellIcon(); });
    DisplayNotificationCount();
}

void InGameNotificationUi::DisplayNotificationCount() {
    const int count = NewsEventsPanelUi::instance()->GetFarmNotificationCount();
    notificationCountText->SetText(std::to_string(count));
    notificationCountHolder->SetActive(count > 0);
}

/// Only the visible one of the two bells swings.
void InGameNotificationUi::AnimateBellIcon() {
    if (IsActiveAndEnabled()) RestartRoutine(swinging, Swing());
}

Routine InGameNotificationUi::Swing() {
    for (int frame = 0; frame < framesOfSwinging; ++frame) {
        co_await NextFrame();
        const float part = std::sin(SpeedOfPendulum * float(Clock::Get().GameSeconds()));
        Turn(std::lerp(minAngleOfDeflection * part, maxAngleOfDeflection * part, *t));
        t = *t + Clock::Get().FrameSeconds() * 0.01F * lightObjectSpeed;
        if (*t > 1) t = 0;
    }
    for (int frame = 0; frame < framesOfLeaning; ++frame) {
        Turn(leaningAngle);
        co_await NextFrame();
    }
    Turn(0);
}

void InGameNotificationUi::Turn(float degrees) {
    bellIcon->transform.SetLocalEulerAngles({0, 0, degrees});
}

}  // namespace harvale
