#pragma once
/// Lets a key press the button that it stands on, as a tap would: of several, only the front one answers, and none that
/// is hidden, switched off or covered.
///
/// While the player types, Escape ends only that, and Enter presses the main button of the form.

#include <string>

#include "engine/ui/Controls.h"

namespace harvale {

class PressedByKey : public Component {
    HARVALE_COMPONENT(PressedByKey)
protected:
    void OnFrame() override;

private:
    bool CanBeTapped() const;

    std::string key = "Escape";
    bool isTyping = false;  // in the frame before
};

}  // namespace harvale
