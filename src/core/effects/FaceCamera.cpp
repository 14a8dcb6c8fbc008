#include "core/effects/FaceCamera.h"

#include "engine/world/CameraView.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(FaceCamera, Component, update, updateZDepth, zDepth)

void FaceCamera::OnLateFrame() {
    if (update) Face(updateZDepth);
}

void FaceCamera::Face(bool setsDepth) {
    const Ref<CameraView> camera = CameraView::Shown();
    if (!camera) return;
    transform().SetForward(camera->transform().Forward());
    const Vec3 place = transform().LocalPosition();
    if (setsDepth) transform().SetLocalPosition({place.x, place.y, zDepth});
}

}  // namespace harvale
