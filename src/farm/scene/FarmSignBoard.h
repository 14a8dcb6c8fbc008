#pragma once
/// The sign with the farm's name, or with its owner's first name if the farm has none.

#include "engine/ui/Graphic.h"

namespace harvale {

class FarmSignBoard : public Component {
    HARVALE_COMPONENT(FarmSignBoard)
public:
    /// Keeps the present text if both names are unknown.
    void SetupFarmSignBoard();

protected:
    void OnStart() override;

private:
    Needed<Text> farmNameTxt;
    /// Font size for names that need two lines; names too long for two get a smaller one. 0 keeps every name in one
    /// line.
    float largestInTwoLines = 32;
};

}  // namespace harvale
