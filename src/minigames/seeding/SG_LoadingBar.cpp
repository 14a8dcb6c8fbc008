/*
 * Fills the bar from frame time and asks SG_UiHandler for the countdown: at 0.25 a second, an
 * empty bar passes 0.9 after about 3.6 seconds.
 */
#include "minigames/seeding/SG_LoadingBar.h"

#include "engine/base/Clock.h"
#include "minigames/seeding/SG_UiHandler.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(SG_LoadingBar, Component, loadingBar)

namespace {

constexpr float sharePerSecond = 0.25F, fullEnough = 0.9F;

}  // namespace

void SG_LoadingBar::OnFrame() {
    loadingBar->SetFillAmount(loadingBar->FillAmount() + Clock::Get().FrameSeconds() * sharePerSecond);
    if (loadingBar->FillAmount() > fullEnough) SG_UiHandler::instance()->startCountDown();
}

}  // namespace harvale
