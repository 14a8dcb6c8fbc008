#pragma once
/// The sign with the farm's name. A farm without one goes by its owner's first name.

#include "engine/ui/Graphic.h"

namespace harvale {

class FarmSignBoard : public Component {
    HARVALE_COMPONENT(FarmSignBoard)
public:
    /// Where nothing is known the sign keeps its text.
    void SetupFarmSignBoard();

protected:
    void OnStart() override;

private:
    Needed<Text> farmNameTxt;
    /// Size of names that are too long for one line. Still longer ones get smaller letters. 0 keeps every name in one.
    float largestInTwoLines = 32;
};

}  // namespace harvale
