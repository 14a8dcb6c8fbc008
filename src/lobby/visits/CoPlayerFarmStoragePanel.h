#pragma once
/// The bubble over a producer of a visited farm: how much water or power waits there. A press beside it or Escape
/// closes it.

#include "engine/scene/Singletons.h"
#include "engine/ui/Graphic.h"
#include "farm/placing/FarmCard.h"

namespace harvale {

class CoPlayerFarmStoragePanel : public SingletonMono<CoPlayerFarmStoragePanel> {
    HARVALE_COMPONENT(CoPlayerFarmStoragePanel)
public:
    /// Opens the bubble over a producer. Does nothing if the owner has none of this kind.
    void SelectStructure(const std::string& selectedAssetId, GameObject& building);

protected:
    void OnFrame() override;

private:
    Needed<FarmCard> card;
    Needed<Image> collectingImage, fillImg;
    Needed<Text> statsTxt;
};

}  // namespace harvale
