#pragma once
/// How a building looks that stands for several units: worn out while there is none, else at work or at rest, with a
/// sign that counts them. It only shows what its caller says, so that visited farms can use it as well.
///
/// The moving parts are the `SpinPart`, `SwingPart` and `SlidePart` on its working model.

#include "engine/scene/GameObject.h"
#include "engine/ui/Graphic.h"

namespace harvale {

class UnitsView : public Component {
    HARVALE_COMPONENT(UnitsView)
public:
    void ShowUnits(int count);
    void SetWorking(bool works);

protected:
    /// Not in `OnCreate`, as the model creates its parts later.
    void OnStart() override { SetWorking(isWorking); }

    Needed<GameObject> working;
    bool isWorking = false;

private:
    Needed<GameObject> broken, countSign;
    Needed<Text> qtyTxt;
    std::string stream;  // name of the part that only shows at work
};

}  // namespace harvale
