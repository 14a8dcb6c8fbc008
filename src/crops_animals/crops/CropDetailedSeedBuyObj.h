#pragma once
/// A row of the card over a plot: seeds or water that the player lacks, and the way to get them.

#include "crops_animals/crops/CropTools.h"
#include "engine/ui/Button.h"
#include "session/WaysToBuy.h"

namespace harvale {

class CropDetailedSeedBuyObj : public Component {
    HARVALE_COMPONENT(CropDetailedSeedBuyObj)
public:
    void AssignValues(const CropTool& missing);

protected:
    void OnStart() override;

private:
    WayToBuy Way() const;

    Needed<Image> seedImage;
    Needed<Text> seedName;
    Needed<Button> buyBtn;
    std::string assetId;
};

}  // namespace harvale
