#pragma once
/// Puts its object into the hand of a person, or on any other part or mark of a model. It hangs upright however the
/// hand turns:
///
///     {"name": "WaterCan", "ModelView": {"model": "waterCan"}, "HangsOnPart": {"model": "Farmer/Model", "part":
///     "hand"}}

#include <string>

#include "engine/world/ModelView.h"

namespace harvale {

class HangsOnPart : public Component {
    HARVALE_COMPONENT(HangsOnPart)
protected:
    void OnCreate() override;
    void OnLateFrame() override;

private:
    Needed<ModelView> model;
    std::string part;
};

}  // namespace harvale
