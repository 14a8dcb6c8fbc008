#include "engine/world/Timeline.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(Timeline, Animator, (PlayAsset, Play, Stop), startsItself)

void Timeline::OnEnable() {
    isRunning = startsItself;
    Animator::OnEnable();
}

void Timeline::PlayAsset(std::string asset) {
    SetAnimation(std::move(asset));
    isRunning = true;
}

void Timeline::Play() {
    Reset();
    isRunning = true;
}

void Timeline::Stop() {
    Reset();
    ShowNow();
    isRunning = false;
}

}  // namespace harvale
