#pragma once
/// Adds an `ObjectMoveHandler`, the older way to tap and drag, to the first object of each asset in `assets`.

#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace harvale {

class OlderHandlers : public Component {
    HARVALE_COMPONENT(OlderHandlers)
protected:
    void OnStart() override;

private:
    void AddMoveHandlers() const;

    std::vector<std::string> assets;
};

}  // namespace harvale
