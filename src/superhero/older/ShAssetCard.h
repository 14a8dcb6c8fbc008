#pragma once
/// A superhero of the older panel, with his health. A tap chooses him while the player looks for somebody to move into
/// a room.

#include "engine/ui/Button.h"

namespace harvale {

struct Asset;

class ShAssetCard : public Component {
    HARVALE_COMPONENT(ShAssetCard)
public:
    void SetShAssetData(const Asset& hero);
    void SetInteractable(bool canBeTapped);

    bool isShMale = false;
    std::string generation;  ///< AssetIds::GEN_0...

protected:
    void OnCreate() override;
    void OnSecond() override;

private:
    Needed<Image> shImage, shHealthBar;
    Needed<Text> shNameText, shCountText, shGenText;
    Needed<Button> selectShButton;
    std::string shId;
};

}  // namespace harvale
