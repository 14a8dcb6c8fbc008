#pragma once
/// Moves forms up by the height of the phone's keyboard while that is shown, and back afterwards.
///
/// On a desktop that imitates a phone, the forms react as if Space showed the keyboard and the right Alt key hid it.
///
/// For a single long form use `FormRePos_KB`, which moves it only as far as the field needs.

#include <vector>

#include "engine/scene/GameObject.h"
#include "engine/scene/RectTransform.h"

namespace harvale {

class FormRepos : public Component {
    HARVALE_COMPONENT(FormRepos)
public:
    /// Stores the present heights of the panels: they return there when the keyboard is hidden.
    void Initialize();
    void CheckForKeyboardInput();
    void RequestMoveForm();
    /// Height of the keyboard in screen pixels, which are used as canvas units here.
    static float GetAndroidKeyboardSize();

protected:
    void OnStart() override { Initialize(); }
    void OnFrame() override;

private:
    bool IsKeyboardUp() const;
    Routine MoveForm();

    std::vector<Ref<RectTransform>> targetFormPanels = std::vector<Ref<RectTransform>>(5);
    std::vector<float> originalHeights;  ///< vertical position of each panel while no keyboard is shown
    float keyboardHeight = 0;
    bool keyboardVisible = false;
    RoutineId moving;
};

}  // namespace harvale
