#pragma once
/// A superhero who can move into a room, with what he would do for the farm. Grey if the player has none available.

#include "engine/ui/Graphic.h"

namespace harvale {

class ShAddRoomOption : public Component {
    HARVALE_COMPONENT(ShAddRoomOption)
public:
    void Init(const std::string& shId);

protected:
    void OnCreate() override;
    void OnSecond() override;

private:
    Needed<Image> shImg;
    Needed<Text> shNameTxt, shPowerDescriptionTxt;
    std::string shId;
};

}  // namespace harvale
