#pragma once
/// Makes room among the marks of a farm: where they would lie on each other, or where many neighbouring plants say the
/// same, one speaks for all. From nearby there is room for more.

#include "engine/scene/Singletons.h"
#include "farm/scenery/FarmMark.h"

namespace harvale {

class MarkCrowd : public SingletonMono<MarkCrowd> {
    HARVALE_COMPONENT(MarkCrowd)
public:
    /// While the player moves something or is asked a question, there are none.
    bool isAway = false;

protected:
    void OnLateFrame() override;

private:
    /// A mark on the screen, in canvas units.
    struct Place {
        FarmMark* mark;
        Vec2 tip, size;
        int rank;       ///< less goes first
        size_t number;  ///< decides between two of one rank
    };
    static int RankOf(const FarmMark& mark);
    void Collect();
    bool HasRoom(const Place& place) const;

    Vec2 gap{12, 8};                  ///< between any two
    Vec2 roomOfNeighbours{300, 200};  ///< in which one speaks for all that say the same
    std::vector<Place> places, seen;
};

}  // namespace harvale
