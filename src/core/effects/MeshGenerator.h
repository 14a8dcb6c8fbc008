#pragma once
/// Scatters many copies of one model over a piece of ground, drawn as one mesh. Places without a collider below get no
/// copy; the same seed always gives the same places.
///
/// In the first frame, copies also stand wherever the pattern has a mesh.

#include "engine/base/Random.h"
#include "engine/world/MeshView.h"

namespace harvale {

class MeshGenerator : public Component {
    HARVALE_COMPONENT(MeshGenerator)
public:
    /// Half the side of the square that copies are scattered over.
    static constexpr float reach = 10;

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    void AddTextureCoordinates();
    void ShowCopies();

    Ref<GameObject> pattern;
    std::string mesh;  ///< the model that is copied
    int seed = 0;
    Vec2 size{0};              ///< x and z of the middle of the square
    int meshNumber = 0;        ///< how many copies are tried
    float startHeight = 1000;  ///< height from which it looks down for the ground

    std::vector<Mat4> places, shownPlaces;
    Ref<MeshView> view;
};

}  // namespace harvale
