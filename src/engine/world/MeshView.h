#pragma once
/// Shows a mesh where its object stands.

#include "engine/draw/DrawList.h"
#include "engine/scene/GameObject.h"

namespace harvale {

class Picture;

class MeshView : public Component {
    HARVALE_COMPONENT(MeshView)
public:
    using ListedAs = MeshView;

    bool castsShadow = true;
    bool receivesShadow = true;
    /// Stands where it is for good: its shadow is drawn once and kept.
    bool standsStill = false;
    /// A part of a model, whose sheet counts x to the other side than the world.
    bool isModelPart = false;

    const std::shared_ptr<const Mesh>& mesh() const { return shown; }
    void SetMesh(std::shared_ptr<const Mesh> mesh) { shown = std::move(mesh); }

    /// To look at; several views may share one.
    const Material& material() const { return *look; }
    /// To change: this view gets a copy of its own first.
    Material& OwnMaterial();
    /// Needs a mesh with texture places. The graphics device gets the picture when the mesh is first drawn.
    void SetPicture(std::shared_ptr<const Picture> shown);
    /// The material as it is drawn.
    const Material& DrawnMaterial() const;
    /// Changes together with whoever else has it.
    void ShareMaterial(std::shared_ptr<Material> material) { look = std::move(material); }

    /// Whether what is drawn of it may be kept now: it stands still and has not been moved for a while. What moves
    /// again and again counts as moving, or all would be drawn anew each time.
    bool IsAtRest() const;

    /// Along the world's axes; empty without a mesh.
    Bounds WorldBounds() const;

private:
    std::shared_ptr<const Mesh> shown;
    mutable std::shared_ptr<const Picture> newPicture;  // not yet in the material
    std::shared_ptr<Material> look = Plain();
    static const std::shared_ptr<Material>& Plain();
    mutable uint32_t seenVersion = 0;  // of the transform, when it was asked last
    mutable Mat4 seenPlace{1};
    mutable double restsFrom = 0;  // in real seconds
};

}  // namespace harvale
