#pragma once
/// What the visitor of a farm can tap: sheds and the superhero house show their animals, the sign of a producer tells
/// how full it is.

#include "engine/scene/Singletons.h"
#include "session/AssetInfo.h"

namespace harvale {

class SelectObject : public Component {
    HARVALE_COMPONENT(SelectObject)
protected:
    void OnFrame() override;

private:
    void ObjectSelected();

    float clickDuration = 0.2F;  // seconds; what is held longer is no tap
    Ref<GameObject> selectedObject;
    double touchDownTime = 0;
};

}  // namespace harvale
