#pragma once
/// Hides marks that would lie on others, and marks of plants with a neighbour that shows the same. The nearer the
/// camera, the more marks have room.

#include "engine/scene/Singletons.h"
#include "farm/scenery/FarmMark.h"

namespace harvale {

class MarkDeclutter : public SingletonMono<MarkDeclutter> {
    HARVALE_COMPONENT(MarkDeclutter)
public:
    /// Hides all marks, while the player has chosen an object to arrange.
    bool isAway = false;

protected:
    void OnLateFrame() override;

private:
    /// A mark on the screen, in canvas units.
    struct Place {
        FarmMark* mark;
        Vec2 tip, size;
        int rank;       ///< marks of a lower rank get their room first
        size_t number;  ///< keeps the order of marks of the same rank
    };
    static int RankOf(const FarmMark& mark);
    void Collect();
    bool HasRoom(const Place& place) const;

    Vec2 gap{12, 8};                  ///< least gap between two marks
    Vec2 roomOfNeighbours{300, 200};  ///< least distance between plants' marks that show the same
    std::vector<Place> places, seen;
};

}  // namespace harvale
