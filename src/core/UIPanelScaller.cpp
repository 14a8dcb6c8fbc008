#include "core/UIPanelScaller.h"

#include "core/ports/FarmScene.h"
#include "engine/base/Clock.h"
#include "engine/base/ScopedFlag.h"
#include "engine/scene/GameObject.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(UIPanelScaller, Component, popupDuration)

void UIPanelScaller::OnCreate() {
    defaultScale = transform().LocalScale();
    transform().SetLocalScale(0);
}

void UIPanelScaller::OnEnable() {
    FollowZoom();
}

void UIPanelScaller::OnFrame() {
    if (cameraZoom != farmScenePort.cameraZoom()) FollowZoom();
}

void UIPanelScaller::FollowZoom() {
    if (isPoppingIn) return;
    cameraZoom = farmScenePort.cameraZoom();
    transform().SetLocalScale(SizeAt(cameraZoom));
}

void UIPanelScaller::ScalePopup() {
    RestartRoutine(poppingIn, PopIn());
}

Routine UIPanelScaller::PopIn() {
    const ScopedFlag popping(isPoppingIn);
    const Vec3 end = SizeAt(farmScenePort.cameraZoom());
    transform().SetLocalScale(0);
    for (float elapsed = 0; elapsed <= 1 && !farmScenePort.isThirdPersonView();) {
        elapsed += Clock::Get().FrameSeconds() / popupDuration;
        transform().SetLocalScale(Lerp(Vec3(0), end, elapsed));
        co_await NextFrame();
    }
    cameraZoom = 0;  // the next frame sets the full size, even if the third-person view has ended the motion early
}

}  // namespace harvale
