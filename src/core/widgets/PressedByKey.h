#pragma once
/// Lets a key press the button that it stands on, as a tap would: of several, only the front one answers, and none that
/// is hidden, switched off or covered.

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
};

}  // namespace harvale
