#pragma once
/// The wallet: what the player has on the exchange, and how he buys, deposits and withdraws it.
///
///     PanelRegistry::Open(PanelNames::WALLET);
///
/// Its screens have three levels: the lists, a currency's page, and forms. The parts of the wallet have files of their
/// own and show their popups here, one at a time.

#include <functional>

#include "core/Latest.h"
#include "core/Panel.h"
#include "economy/wallet/CurrencyCard.h"
#include "economy/wallet/WalletBuying.h"
#include "economy/wallet/WalletCurrencies.h"
#include "economy/wallet/WalletDeposit.h"
#include "economy/wallet/WalletNewAddress.h"
#include "economy/wallet/WalletTransactions.h"
#include "economy/wallet/WithdrawalForm.h"
#include "economy/wallet/WithdrawalGate.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class WalletPanelUi : public SingletonMono<WalletPanelUi, Panel> {
    HARVALE_COMPONENT(WalletPanelUi)
public:
    /// The selected currency, which is kept when the wallet closes. Its id is "" until the list of currencies was
    /// loaded.
    const WalletCurrency& Selected() const { return selected; }
    const std::vector<WalletCurrency>& Currencies() const { return currenciesListPanel->Shown(); }
    /// True while the page of this currency is open: only then may a late reply open something.
    bool IsAt(const std::string& currencyId) const;
    /// Opens the page of a currency. Does nothing if another page is open already.
    void SelectCurrency(const WalletCurrency& currency);
    /// Opens a form for the selected currency. Does nothing unless that currency's page is open.
    void OpenForm(const Ref<GameObject>& form);
    void GoBack();
    /// Called when the player opens the "Withdraw" tab of a currency that can be withdrawn. If it returns true, the
    /// previous tab opens again; the function itself has to tell the player why.
    std::function<bool()> keepsFromWithdrawal;

    /// For requests whose replies open something. Only the latest request counts, and none once the player has gone on
    /// to another page, tab or popup.
    Latest awaited{*this};

    void ShowPopup(const Ref<GameObject>& popup);
    void ClosePopup();

    /// Updates the selected currency from the reloaded list.
    void UpdateSelectedCurrency(const std::vector<WalletCurrency>& currencies);
    void OfferTour() const;

protected:
    void OnStart() override;
    RegisteredPanel Registration() override;
    /// On phones, opens the exchange's page about the player's funds in place of this panel.
    bool OnOpening() override;
    void OnOpened() override;
    void OnClosing() override;

private:
    void BindFrames();
    void OpenScreen(int index);
    void SetRightPanelData();
    void TurnToWithdrawal();

    std::vector<Ref<GameObject>> screenArray;
    int screenIndex = 0;
    Needed<GameObject> popupView;
    std::vector<Ref<CurrencyCard>> cards;
    Needed<Toggle> currenciesTab, buyTab, depositTab, withdrawTab;
    Ref<Toggle> lastTab;  // the tab that was open before "Withdraw"
    Needed<WalletCurrencies> currenciesListPanel;
    Needed<Button> openCurrencyBtn;
    Needed<Text> currencyActionHeader, currencyActionDescription;
    Needed<WalletBuying> buying;
    Needed<WalletDeposit> deposit;
    Needed<WalletTransactions> transactions;
    Needed<WalletAddresses> addresses;
    Needed<WithdrawalGate> withdrawalGate;
    Needed<WalletNewAddress> newAddress;
    Needed<WithdrawalForm> withdrawalForm;
    WalletCurrency selected;
};

}  // namespace harvale
