#pragma once
/// Shows the cells below an object that the player arranges: green where it may stand, red where something is in the
/// way. It follows the object.

#include "engine/scene/GameObject.h"
#include "farm/grid/StandsOnGrid.h"

namespace harvale {

class Mesh;

class FootprintView : public Component {
    HARVALE_COMPONENT(FootprintView)
public:
    static Ref<FootprintView> MakeFor(Ref<StandsOnGrid> footprint);

protected:
    void OnLateFrame() override;

private:
    void Draw(Ref<StandsOnGrid> object);
    void Follow();
    bool ColorCells();  ///< false when something is in the way
    void Paint(int rectangle, const char* colorName);

    Ref<StandsOnGrid> footprint;
    std::shared_ptr<Mesh> cells;
    Vec3 shownPlace{0};
};

}  // namespace harvale
