#pragma once
/// A card of the feed mill: a crop that can be ground, or the feed that comes of it. A crop of which the player has too
/// little is locked.

#include "engine/scene/Component.h"
#include "session/AssetDetails.h"

namespace harvale {

class FruitRowData : public Component {
    HARVALE_COMPONENT(FruitRowData)
public:
    /// `shown` is the asset on the card, `cropId` the crop that a tap on it chooses.
    void AssignFruitData(const std::string& cropId, const AssetDetails& shown, bool isLocked);

protected:
    void OnCreate() override;

private:
    std::string fruitId;
};

}  // namespace harvale
