#pragma once
/// Lets an object of the farm flash, so that the player sees which one a card talks about.

#include "engine/scene/GameObject.h"
#include "engine/world/MeshView.h"

namespace harvale {

class HighlightObject : public Component {
    HARVALE_COMPONENT(HighlightObject)
public:
    /// Lets this object flash, and stops the previous one.
    void Selected(const GameObject& object);
    void Deselected();

private:
    Routine FlashObject();
    void Show(int brightness);

    struct Part {
        Ref<MeshView> view;
        Color color;  // the part's own colour
    };
    std::vector<Part> parts;
    int brightness = 255;  // 80 to 255; the next object goes on with this value
    bool flashingIn = true;
    RoutineId flashing;
};

}  // namespace harvale
