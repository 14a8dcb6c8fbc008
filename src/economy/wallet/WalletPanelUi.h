#pragma once
/// The wallet: what the player has on the exchange, and how it comes in and goes out.
///
///     PanelRegistry::Open(PanelNames::WALLET);
///
/// It consists of screens, one deeper than the other: the lists, a currency, a form. Its parts stand in files of their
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
    /// The currency on the card. It stays when the wallet closes; its id is "" before there is one.
    const WalletCurrency& Selected() const { return selected; }
    const std::vector<WalletCurrency>& Currencies() const { return currenciesListPanel->Shown(); }
    /// Whether that currency's own page shows: answers to what he did there may still open something.
    bool IsAt(const std::string& currencyId) const;
    /// Opens a currency, from the list only.
    void SelectCurrency(const WalletCurrency& currency);
    /// Opens a form of that currency, from its page only.
    void OpenForm(const Ref<GameObject>& form);
    /// One screen back.
    void GoBack();
    /// Asked when the player turns to the withdrawal of the selected currency. True keeps him where he is; whoever says
    /// so has told him why.
    std::function<bool()> keepsFromWithdrawal;

    /// Whatever the player waits for before something opens: his last tap counts, and nothing once he has gone on to
    /// another page, tab or popup.
    Latest awaited{*this};

    void ShowPopup(const Ref<GameObject>& popup);
    void ClosePopup();

    /// New figures of all currencies.
    void TakeCurrencies(const std::vector<WalletCurrency>& currencies);
    void OfferTour() const;

protected:
    void OnStart() override;
    RegisteredPanel Registration() override;
    /// On phones the exchange's page of the funds takes its place.
    bool OnOpening() override;
    void OnOpened() override;
    void OnClosed() override;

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
    Ref<Toggle> lastTab;  // of the currency, before he turned to the withdrawal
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
