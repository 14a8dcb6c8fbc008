#pragma once
/// Gives the first object of some assets the older way to be tapped and dragged.

#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace harvale {

class OlderHandlers : public Component {
    HARVALE_COMPONENT(OlderHandlers)
protected:
    void OnStart() override;

private:
    void TakeOver() const;

    std::vector<std::string> assets;
};

}  // namespace harvale
