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
    /// Set for meshes that hardly ever move, such as buildings: their shadows are kept while they are at rest.
    bool standsStill = false;
    /// True for parts of models, whose x axis points the other way than the world's.
    bool isModelPart = false;

    const std::shared_ptr<const Mesh>& mesh() const { return shown; }
    void SetMesh(std::shared_ptr<const Mesh> mesh) { shown = std::move(mesh); }

    /// For reading only, as several views may share the material.
    const Material& material() const { return *look; }
    /// For changes: gives this view its own copy of the material first.
    Material& OwnMaterial();
    /// Needs a mesh with texture coordinates. The graphics device gets the picture when the mesh is first drawn.
    void SetPicture(std::shared_ptr<const Picture> shown);
    const Material& DrawnMaterial() const;
    /// Uses a material together with other views: a change to it shows on all of them.
    void ShareMaterial(std::shared_ptr<Material> material) { look = std::move(material); }

    /// True when the mesh's drawn picture may be kept: `standsStill` is set, and the mesh hasn't moved for a while.
    /// Short breaks between movements don't count: after each of them, all kept pictures would be drawn anew.
    bool IsAtRest() const;

    /// A box along the world's axes that holds the mesh; larger than needed if the mesh is turned, empty without one.
    Bounds WorldBounds() const;

private:
    std::shared_ptr<const Mesh> shown;
    mutable std::shared_ptr<const Picture> newPicture;  // picture that isn't in the material yet
    std::shared_ptr<Material> look = Plain();
    static const std::shared_ptr<Material>& Plain();
    mutable uint32_t seenVersion = 0;  // the transform's version at the last `IsAtRest`
    mutable Mat4 seenPlace{1};
    mutable double restsFrom = 0;  // real time from which the mesh counts as at rest
};

}  // namespace harvale
