#pragma once
/// A pack of assets that the store sells.

#include "engine/ui/Graphic.h"
#include "server/records/Market.h"

namespace harvale {

/// The price in full, and the one that an invited player pays.
struct PackPrice {
    std::string price;  ///< to be paid
    std::string was;    ///< struck through; "" without a discount

    static PackPrice Of(const Package& pack);
};

/// The pictures of what is in the pack, as many as there are images.
void ShowPackPictures(const Package& pack, const std::vector<Ref<Image>>& images);

/// Shows its pack in the pane once it is chosen.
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
