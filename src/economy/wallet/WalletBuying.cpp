#include "economy/wallet/WalletBuying.h"

#include "core/HV_Core.h"
#include "core/WebView.h"
#include "core/constants/GameConst.h"
#include "core/constants/StoredSettingsConst.h"
#include "economy/wallet/WalletPanelUi.h"
#include "engine/host/Services.h"
#include "engine/storage/SettingsStore.h"
#include "server/Deployment.h"
#include "session/AllAssetsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(WalletBuying, Component, buyOnExchangeBtn, buyThirdPartyEnabler, buyNotEnabledContent,
                         termsPopup, termsConditionsToggle, termsLinkBtn, openCardPurchaseBtn)

void WalletBuying::OnStart() {
    buyOnExchangeBtn->onClick.Add([this] { OpenMarket(); });
    buyThirdPartyEnabler->onClick.Add([this] { OpenCardPurchase(); });
    termsLinkBtn->onClick.Add([] { HV_Core::OpenLink(Deployment::Current().cardPurchaseTermsUrl); });
    termsConditionsToggle->OnToggleChanged.Add(
        [this] { openCardPurchaseBtn->SetInteractable(termsConditionsToggle->isOn); });
    openCardPurchaseBtn->onClick.Add([this] { AcceptTerms(); });
}

void WalletBuying::Show(const WalletCurrency& currency) {
    currencyId = currency.id;
    const bool isOnExchange = AllAssetsData::instance()->GetIsAvailableInMarket(currencyId) &&
                              currencyId != GameConst::DEFAULT_CURRENCY;  // other currencies are paid with this one
    buyOnExchangeBtn->object().SetActive(isOnExchange);
    buyThirdPartyEnabler->object().SetActive(currency.isBuyEnabled);
    buyNotEnabledContent->SetActive(!isOnExchange && !currency.isBuyEnabled);
}

void WalletBuying::OpenMarket() const {
    WebView::instance()->OpenAssetMarket(AllAssetsData::instance()->GetDefaultMarketId(currencyId));
}

void WalletBuying::OpenCardPurchase() {
    if (Services::Settings().GetInteger(StoredSettingsConst::WALLET_OPEN_IN_WEB_TERMS) != 0) {
        return WebView::instance()->OpenBuy(currencyId);
    }
    WalletPanelUi::instance()->ShowPopup(termsPopup);
    termsConditionsToggle->SetDefault(false);
    openCardPurchaseBtn->SetInteractable(false);
}

void WalletBuying::AcceptTerms() {
    Services::Settings().SetInteger(StoredSettingsConst::WALLET_OPEN_IN_WEB_TERMS, 1);
    Services::Settings().Save();
    WalletPanelUi::instance()->ClosePopup();
    OpenCardPurchase();
}

}  // namespace harvale
