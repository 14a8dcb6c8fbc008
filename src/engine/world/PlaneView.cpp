#include "engine/world/PlaneView.h"

#include "engine/base/Clock.h"
#include "engine/world/WorldKit.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(PlaneView, Component, size, surface, repeats, flow, color, isLit)

void PlaneView::OnCreate() {
    const Ref<MeshView> view = object().GetOrAddComponent<MeshView>();
    view->SetMesh(std::make_shared<Mesh>(Mesh::Plane(size.x, size.y)));
    view->castsShadow = false;
    if (!surface.empty()) view->SetPicture(WorldKit::Surface(surface));
    Material& material = view->OwnMaterial();
    material.color = color;
    material.textureScale = repeats;
    material.isTransparent = color.a < 1 || !surface.empty();
    material.isLit = isLit;
}

void PlaneView::OnFrame() {
    if (flow == Vec2(0)) return;
    Vec2& offset = GetComponent<MeshView>()->OwnMaterial().textureOffset;
    offset = glm::fract(offset + flow * Clock::Get().FrameSeconds());
}

}  // namespace harvale
