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
    /// Loads it, and allows the player three tries if that fails.
    void ShowAnew();

    /// Those that show; what the catalogue doesn't know has no id.
    const std::vector<WalletCurrency>& Shown() const { return walletCurrencies; }
    /// The page that tells of a transaction; "" while the currency is unknown.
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
    std::vector<Currency> currencyList;  // as it came last
    std::vector<WalletCurrency> walletCurrencies;
    Latest loads{*this};
};

}  // namespace harvale
