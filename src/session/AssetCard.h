#pragma once
/// Shows an asset on a card or row: its picture on the ground of its kind, its name, and how many there are.
///
/// `controls/Card` and `controls/Row` fit it: `{"use": "controls/Card", "AssetCard": {}}`.

#include "engine/ui/Graphic.h"
#include "session/AssetDetails.h"

namespace harvale {

class AssetCard : public Component {
    HARVALE_COMPONENT(AssetCard)
public:
    /// With the total that the player owns.
    void Show(const AssetDetails& asset);
    /// Another text in the place of the count: a price, a share. "" hides it.
    void ShowCount(const std::string& text);
    const std::string& AssetId() const { return assetId; }

private:
    Ref<Image> picture, photo;
    Ref<Text> name;
    Ref<GameObject> count;
    std::string assetId;
};

/// The style of the ground on which pictures of that category stand.
std::string_view PictureGroundOf(std::string_view category);

}  // namespace harvale
