#include "engine/world/WorldDrawing.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/base/Clock.h"
#include "engine/scene/World.h"
#include "engine/ui/Screen.h"
#include "engine/world/Atmosphere.h"
#include "engine/world/CameraView.h"
#include "engine/world/LineView.h"
#include "engine/world/MeshView.h"
#include "engine/world/ParticleSystem.h"
#include "engine/world/SunLight.h"
#include "engine/world/WorldKit.h"

namespace harvale {

WorldDrawing::WorldDrawing(GraphicsDevice& device) : device(device), renderer(device), particleFaces(device) {
    if (!device.IsSoftware()) renderer.samples = 4;
    running = this;
}

WorldDrawing::~WorldDrawing() {
    running = nullptr;
    WorldKit::Free();
}

void WorldDrawing::Draw() {
    const Ref<CameraView> camera = CameraView::Shown();
    if (!camera) return;
    Collect();
    renderer.seconds = float(Clock::Get().GameSeconds());
    renderer.Draw(list, {camera->WorldToClip(), camera->transform().Position()});
}

std::optional<Bitmap> WorldDrawing::PictureOf(const CameraView& camera, int width, int height) {
    if (!running) return std::nullopt;
    // The camera's picture has the shape of the window: changes its width to that of this picture.
    const Vec2 window = Screen::Size();
    const float wider = window.x / window.y * float(height) / float(width);
    const Mat4 toClip = glm::scale(Mat4(1), Vec3(wider, 1, 1)) * camera.WorldToClip();

    GraphicsDevice& device = running->device;
    const RenderTarget* before = device.Target();
    const RenderTarget target(width, height, {.hasDepth = true});
    device.DrawInto(&target);
    device.Clear({0, 0, 0, 0});
    running->Collect();
    running->renderer.Draw(running->list, {toClip, camera.transform().Position()});
    Bitmap picture = device.ReadPixels();
    device.DrawInto(before);
    return picture;
}

void WorldDrawing::Collect() {
    list.Clear();
    for (const MeshView* view : World::On<MeshView>()) {
        if (!view->mesh() || view->mesh()->IsEmpty()) continue;
        list.Add({.mesh = view->mesh().get(),
                  .material = &view->DrawnMaterial(),
                  .toWorld = view->transform().LocalToWorld(),
                  .castsShadow = view->castsShadow,
                  .receivesShadow = view->receivesShadow,
                  .standsStill = view->IsAtRest()});
    }
    for (const LineView* line : World::On<LineView>()) line->AddTo(list);
    for (const ParticleSystem* particles : World::On<ParticleSystem>()) particles->AddTo(list, particleFaces);
    renderer.light = Atmosphere::Fill(morning);
    renderer.light.sunColor *= SunLight::Strength();
}

}  // namespace harvale
