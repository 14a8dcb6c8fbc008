/*
 * Fills the row of pack cards and the pane that describes the chosen one. Loading selects the
 * first pack; later choices come from the cards, which call back into the same method that fills
 * the pane. The chosen pack is kept for the buy button, which opens its web page.
 */
#include "economy/shop/ShopPacksScreen.h"

#include "core/WebView.h"
#include "economy/shop/ShopLists.h"
#include "engine/ui/Toggle.h"
#include "session/AssetCard.h"
#include "session/DetailsOf.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ShopPacksScreen, Component, packsContentHolder, packsRow, packsCountTxt, discountsCountTxt,
                         discountsCount, packPane, packImgs, packNameTxt, packPriceTxt, packWasTxt, packDescriptionTxt,
                         packTiles, buyPackBtn)

void ShopPacksScreen::OnStart() {
    buyPackBtn->onClick.Add([this] { OpenPackPage(); });
}

void ShopPacksScreen::LoadPackages() {
    const std::vector<Package> packs = PacksInOrder();
    packsContentHolder->Show<ShopPackCard>(packs,
                                           [](ShopPackCard& card, const Package& pack) { card.InitPackCard(pack); });
    // The same test as in PackPrice::Of, so the count matches the cards that show a struck price.
    const auto discounts = std::ranges::count_if(packs, [](const Package& p) { return p.referralDiscountPrice > 0; });
    packsCountTxt->SetText(std::to_string(packs.size()));
    discountsCountTxt->SetText(std::to_string(discounts));
    discountsCount->SetActive(discounts > 0);
    packPane->SetActive(!packs.empty());
    // Without packs there is no first card to select and no front element to read.
    if (packs.empty()) return;
    packsRow->ScrollToStart();
    (*packsContentHolder)[0]->GetComponent<Toggle>()->SetWithoutEvent(true);
    // The first card's toggle was set without an event, so its listener doesn't fill the pane;
    // this call does.
    ShowPack(packs.front());
}

void ShopPacksScreen::ShowPack(const Package& pack) {
    // Copied, because the pack may belong to the local list in LoadPackages, which is gone by the
    // time the player presses the button.
    chosenPack = pack;
    const PackPrice price = PackPrice::Of(pack);
    ShowPackPictures(pack, packImgs);
    packNameTxt->SetText(pack.name);
    packPriceTxt->SetText(price.price);
    packWasTxt->SetText(price.was);
    packDescriptionTxt->SetText(pack.description.empty() ? "An asset pack to get started on your farm."
                                                         : pack.description);
    packTiles->Show<AssetCard>(pack.assets, [](AssetCard& tile, const PackageAssets& part) {
        tile.Show(*DetailsOf(part.asset));
        // A single piece gets an empty count text.
        tile.ShowCount(part.quantity > 1 ? std::to_string(part.quantity) : "");
    });
}

void ShopPacksScreen::OpenPackPage() const {
    // A pack without a page of its own leads to the store's general page.
    if (chosenPack.storeUrl.empty()) return WebView::instance()->OpenStorePage();
    WebView::instance()->OpenWebView(chosenPack.name, chosenPack.storeUrl);
}

}  // namespace harvale
