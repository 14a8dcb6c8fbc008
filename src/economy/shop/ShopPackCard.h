#pragma once
/// A pack of assets that the store sells.

#include "engine/ui/Graphic.h"
#include "server/records/Market.h"

namespace harvale {

/// A pack's price. Invited players get some packs at a discount.
struct PackPrice {
    std::string price;  ///< what the player pays
    std::string was;    ///< the full price, struck through; "" without a discount

    static PackPrice Of(const Package& pack);
};

/// Shows the pictures of the pack's first assets, one in each image.
void ShowPackPictures(const Package& pack, const std::vector<Ref<Image>>& images);

/// A pack's card. Choosing it shows the pack in the pane.
class ShopPackCard : public Component {
    HARVALE_COMPONENT(ShopPackCard)
public:
    void InitPackCard(const Package& shown);

protected:
    void OnCreate() override;

private:
    Needed<Text> name, caption, value, was;
    std::vector<Ref<Image>> packImgs;
    Package package;
};

}  // namespace harvale
