#include "core/effects/SpriteAnimator.h"

#include "engine/base/Clock.h"
#include "engine/scene/GameObject.h"
#include "engine/ui/Graphic.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(SpriteAnimator, Component, imageFrame, currentFrame, frameRate)

void SpriteAnimator::OnFrame() {
    if (imageFrame.empty()) return;
    timer += Clock::Get().FrameSeconds();
    if (timer < frameRate) return;
    timer -= frameRate;
    currentFrame = (currentFrame + 1) % int(imageFrame.size());
    GetComponent<Image>()->SetIcon(imageFrame[size_t(currentFrame)]);
}

}  // namespace harvale
