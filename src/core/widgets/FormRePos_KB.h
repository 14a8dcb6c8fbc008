#pragma once
/// Lifts its form just as far as the field that is typed into needs to stand above the phone's keyboard.

#include <vector>

#include "engine/ui/InputField.h"

namespace harvale {

class FormRePos_KB : public Component {
    HARVALE_COMPONENT(FormRePos_KB)
public:
    /// In pixels of the screen, which count as units of the canvas here.
    static float GetAndroidKeyboardSize();

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    Routine RiseAboveKeyboard();
    Routine MoveTo(Vec2 destination);
    Ref<InputField> FocusedField() const;

    std::vector<Ref<InputField>> inputFields;
    float offsetHeight = 500;  ///< kept free above the keyboard, in pixels
    Vec2 formOriginalPos{0};
    bool isKeyboardOn = false;
};

}  // namespace harvale
