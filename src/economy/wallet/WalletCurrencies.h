#pragma once
/// The wallet's list of currencies, in the exchange's order.

#include "core/Latest.h"
#include "core/widgets/CardList.h"
#include "core/widgets/RetryStrip.h"
#include "economy/wallet/WalletCurrency.h"

namespace harvale {

class WalletCurrencies : public Component {
    HARVALE_COMPONENT(WalletCurrencies)
public:
    /// Reloads the list. If that fails, the player can retry three times.
    void ShowAnew();

    /// The listed currencies. Those that the catalogue doesn't know have no id.
    const std::vector<WalletCurrency>& Shown() const { return walletCurrencies; }
    /// URL of the page that shows a transaction on the blockchain; "" if it is unknown.
    std::string ExplorerPage(const std::string& currencyId, const std::string& transactionId) const;

protected:
    void OnStart() override;

private:
    Task<> SetupCurrencyList();
    void ShowCurrencies();
    void FindCurrencies();

    Needed<CardList> currencyRows;
    Needed<GameObject> loader;
    Needed<RetryStrip> networkError;
    std::vector<Currency> currencyList;  // as the exchange last sent them
    std::vector<WalletCurrency> walletCurrencies;
    Latest loads{*this};
};

}  // namespace harvale
