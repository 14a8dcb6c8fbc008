/*
 * Draws on a material that several views may share, and copies it before a change meant for one
 * view. A new picture waits in `newPicture` until the material is drawn.
 */
#include "engine/world/MeshView.h"

#include "engine/base/Clock.h"
#include "engine/paint/Picture.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(MeshView, Component, castsShadow, receivesShadow, standsStill, isModelPart, shown, newPicture,
                         look)

namespace {

/// Seconds without movement until a mesh counts as at rest: one that has just moved may move again.
constexpr double settlingSeconds = 10;

}  // namespace

const std::shared_ptr<Material>& MeshView::Plain() {
    static const auto plain = std::make_shared<Material>();
    return plain;
}

Material& MeshView::OwnMaterial() {
    // The shared plain material has an owner of its own, so a view that still uses it gets a copy
    // here.
    if (look.use_count() > 1) look = std::make_shared<Material>(*look);
    return *look;
}

void MeshView::SetPicture(std::shared_ptr<const Picture> picture) {
    OwnMaterial().texture = nullptr;
    newPicture = std::move(picture);
}

const Material& MeshView::DrawnMaterial() const {
    if (const std::shared_ptr<const Picture> picture = std::exchange(newPicture, nullptr)) {
        // Points to the texture but owns the picture, which thus lives as long as the material
        // needs it.
        look->texture = std::shared_ptr<const Texture>(picture, &picture->texture());
    }
    return *look;
}

bool MeshView::IsAtRest() const {
    if (!standsStill) return false;
    const double now = Clock::Get().RealSeconds();
    const uint32_t version = transform().Version();
    if (version == seenVersion) return now >= restsFrom;
    // Version 0 marks a mesh not asked about before: its first place is no movement, so it rests
    // at once. One that moves at second 100 rests from 110.
    const bool isNew = std::exchange(seenVersion, version) == 0;
    const Mat4 before = std::exchange(seenPlace, transform().LocalToWorld());
    if (!isNew && before != seenPlace) restsFrom = now + settlingSeconds;
    return now >= restsFrom;
}

Bounds MeshView::WorldBounds() const {
    return shown ? Transformed(shown->Box(), transform().LocalToWorld()) : Bounds();
}

}  // namespace harvale
