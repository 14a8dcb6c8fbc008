#pragma once
/// Lets the visitor of a farm tap its objects: sheds and the superhero house show their animals, the sign of a producer
/// shows how full that is.

#include "engine/scene/Singletons.h"
#include "session/AssetInfo.h"

namespace harvale {

class SelectObject : public Component {
    HARVALE_COMPONENT(SelectObject)
protected:
    void OnFrame() override;

private:
    void ObjectSelected();

    float clickDuration = 0.2F;  // seconds; longer presses are no taps
    Ref<GameObject> selectedObject;
    double touchDownTime = 0;
};

}  // namespace harvale
