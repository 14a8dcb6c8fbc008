#pragma once
/// Shows an asset on a card or row: its picture on the background of its category, its name, and how many there are.
///
/// Works on `controls/Card`: `{"use": "controls/Card", "AssetCard": {}}`. On `controls/Row`, the count only shows with
/// `"AssetCard": {"count": "Value"}`.

#include "engine/ui/Graphic.h"
#include "session/AssetDetails.h"

namespace harvale {

class AssetCard : public Component {
    HARVALE_COMPONENT(AssetCard)
public:
    /// Shows the asset; the count is the total that the player owns.
    void Show(const AssetDetails& asset);
    /// Shows another text in place of the count, such as a price. "" hides the count.
    void ShowCount(const std::string& text);
    const std::string& AssetId() const { return assetId; }

private:
    Ref<Image> picture, photo;
    Ref<Text> name;
    Ref<GameObject> count;
    std::string assetId;
};

/// Style of the background for pictures of this category.
std::string_view PictureGroundOf(std::string_view category);

}  // namespace harvale
