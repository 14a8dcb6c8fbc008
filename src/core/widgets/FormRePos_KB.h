#pragma once
/// Moves its form up while the phone's keyboard is shown, if the field in which the player types lies less than
/// `offsetHeight` above the keyboard.

#include <vector>

#include "engine/ui/InputField.h"

namespace harvale {

class FormRePos_KB : public Component {
    HARVALE_COMPONENT(FormRePos_KB)
public:
    /// Height of the keyboard in screen pixels, which are used as canvas units here.
    static float GetAndroidKeyboardSize();

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    Routine RiseAboveKeyboard();
    Routine MoveTo(Vec2 destination);
    Ref<InputField> FocusedField() const;

    std::vector<Ref<InputField>> inputFields;
    float offsetHeight = 500;  ///< free space above the keyboard, in pixels
    Vec2 formOriginalPos{0};
    bool isKeyboardOn = false;
};

}  // namespace harvale
