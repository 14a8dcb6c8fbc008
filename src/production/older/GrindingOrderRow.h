#pragma once
/// An order at a mill as the older panel tells it: also whose mill it is, and how long the order still waits.

#include "engine/ui/Graphic.h"
#include "server/records/Mills.h"

namespace harvale {

class GrindingOrderRow : public Component {
    HARVALE_COMPONENT(GrindingOrderRow)
public:
    void Show(const CropGrinding& order);

private:
    Needed<Text> millTxt, minigStatusTxt;
};

}  // namespace harvale
