#pragma once
/// Lifts forms by the height of the phone's keyboard while that is shown, and puts them back afterwards.
///
/// Where a desktop plays a phone, Space stands for the keyboard coming up and the right Alt key for its going.
///
/// For a single long form whose field may lie high enough already there is `FormRePos_KB`.

#include <vector>

#include "engine/scene/GameObject.h"
#include "engine/scene/RectTransform.h"

namespace harvale {

class FormRepos : public Component {
    HARVALE_COMPONENT(FormRepos)
public:
    /// Takes the present places of the panels as those that they come back to.
    void Initialize();
    void CheckForKeyboardInput();
    void RequestMoveForm();
    /// In pixels of the screen, which count as units of the canvas here.
    static float GetAndroidKeyboardSize();

protected:
    void OnStart() override { Initialize(); }
    void OnFrame() override;

private:
    bool IsKeyboardUp() const;
    Routine MoveForm();

    std::vector<Ref<RectTransform>> targetFormPanels = std::vector<Ref<RectTransform>>(5);
    std::vector<float> originalHeights;  ///< of each panel
    float keyboardHeight = 0;
    bool keyboardVisible = false;
    RoutineId moving;
};

}  // namespace harvale
