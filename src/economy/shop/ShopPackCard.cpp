/*
 * Turns a pack into what the shop shows of it: price texts, pictures and a card. The price and
 * picture functions also serve the pane of the packs screen, so card and pane agree. Choosing a
 * card hands its pack to the screen above it.
 */
#include "economy/shop/ShopPackCard.h"

#include <fmt/format.h>

#include "core/ImageLoadHelper.h"
#include "economy/shop/ShopPacksScreen.h"
#include "engine/scene/GameObject.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "engine/ui/Toggle.h"
#include "session/AllAssetsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ShopPackCard, Component, name, caption, value, was, packImgs)

PackPrice PackPrice::Of(const Package& pack) {
    const std::string currency = " " + ToUpper(pack.currency);
    const std::string full = NumberText(pack.price) + currency;
    // A discount price of zero or less means no discount, and `was` stays empty. Price 20 with
    // discount price 15 shows 15, and 20 struck through.
    if (pack.referralDiscountPrice <= 0) return {full};
    return {NumberText(pack.referralDiscountPrice) + currency, "<s>" + full + "</s>"};
}

void ShowPackPictures(const Package& pack, const std::vector<Ref<Image>>& images) {
    for (size_t i = 0; i < images.size(); ++i) {
        // Images without a known asset are hidden: with two assets and four images, the last two.
        // Assets beyond the last image aren't shown.
        const bool isThere = i < pack.assets.size();
        const auto asset = isThere ? AllAssetsData::instance()->GetAssetDetails(pack.assets[i].asset) : nullptr;
        images[i]->object().SetActive(bool(asset));
        if (asset) ImageLoadHelper::LoadImage(asset->image, images[i], 0, true);
    }
}

void ShopPackCard::OnCreate() {
    GetComponent<Toggle>()->onChanged.Add([this](bool isOn) {
        // Reads `package` at the time of the click, so a card that is filled again shows its new
        // pack.
        if (isOn) object().GetComponentInParent<ShopPacksScreen>()->ShowPack(package);
    });
}

void ShopPackCard::InitPackCard(const Package& shown) {
    package = shown;
    const PackPrice price = PackPrice::Of(package);
    name->SetText(package.name);
    const size_t kinds = package.assets.size();
    caption->SetText(kinds == 1 ? "1 kind of thing" : fmt::format("{} kinds of things", kinds));
    value->SetText(price.price);
    was->SetText(price.was);
    ShowPackPictures(package, packImgs);
}

}  // namespace harvale
