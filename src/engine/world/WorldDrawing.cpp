#include "engine/world/WorldDrawing.h"

#include "engine/base/Clock.h"
#include "engine/world/CameraView.h"
#include "engine/world/LineView.h"
#include "engine/world/MeshView.h"
#include "engine/world/WorldKit.h"

namespace harvale {

WorldDrawing::~WorldDrawing() { WorldKit::Free(); }

void WorldDrawing::Draw() {
    const Ref<CameraView> camera = CameraView::Shown();
    if (!camera) return;
    Collect();
    renderer.seconds = float(Clock::Get().GameSeconds());
    renderer.Draw(list, {camera->WorldToClip(), camera->transform().Position()});
}

void WorldDrawing::Collect() {
    list.Clear();
    for (const MeshView* view : MeshView::All()) {
        if (!view->mesh() || view->mesh()->IsEmpty()) continue;
        const Mat4& place = view->transform().LocalToWorld();
        list.Add({.mesh = view->mesh().get(),
                  .material = &view->material(),
                  .toWorld = place,
                  .castsShadow = view->castsShadow,
                  .standsStill = view->standsStill,
                  .discRadius = view->standsStill ? 0 : view->discRadius,
                  .groundY = place[3].y});
    }
    for (const LineView* line : LineView::All()) line->AddTo(list);
}

}  // namespace harvale
