#pragma once
/// Joins the meshes of its children into a few large ones when the scene starts. For scenery that never changes and is
/// never touched: the children are hidden, and the joined meshes neither cast nor take shadows.

#include "engine/world/MeshView.h"

namespace harvale {

class MeshCombiner : public Component {
    HARVALE_COMPONENT(MeshCombiner)
public:
    /// Most vertices of a joined mesh. A mesh that has more is not joined with others.
    static constexpr size_t mostVertices = 64999;

    struct MeshEntry {
        std::shared_ptr<const Mesh> mesh;
        Mat4 toWorld{1};
    };
    /// Joins the meshes into one, and shows that.
    void AddMesh(const std::vector<MeshEntry>& combine);
    void DestroyAllCombinedMesh();
    /// True inside the rectangle from `start` to `end`, edges included. Meshes that stand there are hidden, but not
    /// joined.
    bool IsLandInUse(Vec3 poss) const;

    const std::vector<Ref<GameObject>>& CombinedMeshObjects() const { return combinedMeshObjects; }

protected:
    void OnStart() override;

private:
    void Hide(MeshView& view);

    Vec2 start{0}, end{0};  // x and z of the land in use
    std::vector<Ref<GameObject>> combinedMeshObjects;
};

}  // namespace harvale
