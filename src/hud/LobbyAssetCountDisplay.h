#pragma once
/// Shows in the lobby how many animals, fields, wells and so on the player has.

#include "engine/scene/Singletons.h"
#include "engine/ui/Graphic.h"

namespace harvale {

class LobbyAssetCountDisplay : public SingletonMono<LobbyAssetCountDisplay> {
    HARVALE_COMPONENT(LobbyAssetCountDisplay)
public:
    static constexpr const char* TRIAL_ASSET_TEXT_DISPLAY_CONST = "Trial";

    void UpdateAssetCount();

protected:
    void OnStart() override;

private:
    Needed<Text> animalsCountText, farmingsCountText, storageStructureCountText, superheroCountText,
        essentialsCountText;
    Needed<Image> aniamlsImageHolder, farmingsImageHolder, storageImageHolder, superheroImageHolder,
        essentialsImageHolder;
};

}  // namespace harvale
