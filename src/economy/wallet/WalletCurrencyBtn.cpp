#include "economy/wallet/WalletCurrencyBtn.h"

#include "core/ImageLoadHelper.h"
#include "core/WebView.h"
#include "core/constants/GameConst.h"
#include "economy/wallet/WalletPanelUi.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "session/AllAssetsData.h"
#include "session/MyFundsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(WalletCurrencyBtn, Component, face, chosen, icon, idTxt, nameTxt, totalTxt, availableTxt,
                         lockedTxt)

void WalletCurrencyBtn::OnCreate() {
    object().GetComponent<Button>()->onClick.Add([this] { CurrencySelected(); });
}

void WalletCurrencyBtn::OnStart() {
    Listen(MyFundsData::instance()->onRowChanged, [this](const MyFundsAssetData& row) {
        if (row.id == currency.id && IsActiveAndEnabled()) ShowAmounts();
    });
}

void WalletCurrencyBtn::InitItem(const WalletCurrency& shown) {
    currency = shown;
    const bool isKnown = !currency.id.empty();
    face->SetActive(isKnown);
    object().GetComponent<Button>()->SetInteractable(isKnown);
    ShowAmounts();
    if (!isKnown) return;
    const Shared<AssetDetails> asset = AllAssetsData::instance()->GetAssetDetails(currency.id);
    idTxt->SetText(currency.Name());
    nameTxt->SetText(asset->name);
    nameTxt->object().SetActive(!EqualsIgnoreCase(asset->name, currency.Name()));  // hidden if it repeats the id
    ImageLoadHelper::LoadImage(asset->image, icon, GameConst::STANDARD_ASSET_IMG_MAX_SIZE, true);
}

void WalletCurrencyBtn::ShowAmounts() {
    chosen->SetActive(!currency.id.empty() && WalletPanelUi::instance()->Selected().id == currency.id);
    if (currency.id.empty()) return;
    const MyFundsData::Row row = MyFundsData::instance()->GetFundsAssetData(currency.id);
    const double balance = row ? row->balance : 0, locked = row ? row->locked : 0;
    totalTxt->SetText(FormatNumber(balance + locked, "N2"));
    availableTxt->SetText(FormatNumber(balance, "N2"));
    lockedTxt->SetText(FormatNumber(locked, "N2"));
}

/// NFTs (ERC-721) have no wallet page: they can only be bought.
void WalletCurrencyBtn::CurrencySelected() const {
    if (ToLower(currency.network) == "erc721") return WebView::instance()->OpenBuy(currency.id);
    WalletPanelUi::instance()->SelectCurrency(currency);
}

}  // namespace harvale
