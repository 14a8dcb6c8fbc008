#include "farm/scenery/Ground.h"

#include "engine/draw/Palette.h"
#include "engine/world/Collider.h"
#include "engine/world/MeshView.h"
#include "engine/world/WorldKit.h"
#include "farm/camera/CamMovement.h"
#include "farm/scenery/LandMeshes.h"
#include "farm/scenery/Winter.h"

namespace harvale {
namespace {

/// Pieces of plants whose middle is further than this beyond the meadows cast no shadows: nobody sees them from nearby.
constexpr float lastShadow = 16;

}  // namespace

HARVALE_DEFINE_COMPONENT(Ground, Component, land)
HARVALE_DEFINE_COMPONENT(ClearsGround, Component)
HARVALE_DEFINE_COMPONENT(LakeAnim, Component, lake, width, repeat)

void Ground::OnClaimed() {
    const Landscape landscape(land);
    FacetedMesh grass, flat;
    AddGrass(grass, landscape);
    const bool isWinter = Winter::IsNow();
    AddPaths(flat, landscape, Palette::Get(isWinter ? "snow" : "grassDark"));
    AddLakes(flat, landscape);
    for (const auto& piece : grass.TakePieces()) {
        if (isWinter) Winter::CoverGrass(*piece);
        Show(piece, false);
    }
    for (const auto& piece : flat.TakePieces()) Show(piece, false);
    plants = std::make_unique<Plants>(landscape, [isWinter](std::string_view name) {
        return WorldKit::Models().Find(isWinter ? Winter::ModelFor(name) : name);
    });
    for (const auto& piece : plants->Pieces()) {
        if (isWinter) Winter::CoverLeaves(*piece);
        const Vec3 middle = piece->Box().Center();
        Show(piece, landscape.BeyondMeadows({middle.x, middle.z}) < lastShadow);
    }
}

void Ground::Show(const std::shared_ptr<Mesh>& mesh, bool castsShadow) {
    const Ref<MeshView> view = object().AddComponent<MeshView>();
    view->SetMesh(mesh);
    view->standsStill = true;
    view->castsShadow = castsShadow;
}

std::shared_ptr<Mesh> Ground::FoamOn(size_t lake, float width, float repeat) const {
    return MakeFoam(Landscape(land), lake, width, repeat);
}

void Ground::Clear(const Bounds& area) {
    plants->Clear(area);
}

void LakeAnim::OnStart() {
    GetComponent<MeshView>()->SetMesh(Ground::instance()->FoamOn(lake, width, repeat));
}

/// Waits while the object is dragged: its collider is off then.
void ClearsGround::OnLateFrame() {
    if (clearedPlace == transform().Version() || !Ground::exists()) return;
    const Ref<Collider> collider = GetComponent<Collider>();
    if (!collider || !collider->isEnabled()) return;
    clearedPlace = transform().Version();
    const Bounds area = collider->WorldBounds();
    Ground::instance()->Clear(area);
    if (CamMovement::exists()) CamMovement::instance()->ReachOver(area);
}

}  // namespace harvale
