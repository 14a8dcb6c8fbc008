#include "economy/wallet/WalletCurrency.h"

#include <algorithm>

#include "engine/text/Numbers.h"
#include "engine/text/Text.h"

namespace harvale {
namespace {

constexpr const char* defaultNetwork = "erc1155";

constexpr std::pair<std::string_view, std::string_view> networkNames[] = {
    {"TRC20", "Tron"},
    {"ERC20", "Ethereum"},
    {"ERC1155", "Polygon (Matic)"},
};

/// Reads the amounts of one currency; missing ones are 0. `areNumbers` is false once an amount was negative or no
/// number.
struct Amounts {
    bool areNumbers = true;

    double Read(const std::string& text) {
        if (text.empty()) return 0;
        const std::optional<double> amount = ParseNumber(text);
        if (!amount || *amount < 0) areNumbers = false;
        return amount.value_or(0);
    }
};

}  // namespace

std::string WalletCurrency::Name() const {
    return ToUpper(id);
}

std::string WalletCurrency::NetworkName() const {
    const std::string key = ToUpper(network);
    for (const auto& [known, name] : networkNames) {
        if (known == key) return std::string(name);
    }
    return network;
}

WalletCurrency MakeWalletCurrency(const Currency& currency, const AssetDetails& asset,
                                  const std::vector<BlockChainConf>& chains, bool isVerified) {
    const auto chain = std::ranges::find(chains, currency.id, &BlockChainConf::client);
    const bool hasChain = chain != chains.end();
    const std::string& network = hasChain ? chain->network : asset.currencyNetwork;
    Amounts amounts;
    WalletCurrency made{
        .id = currency.id,
        .network = network.empty() && !hasChain ? defaultNetwork : network,
        .tokenId = asset.tokenId,
        .isBuyEnabled = currency.buy_enable,
        .minimumDeposit = amounts.Read(currency.min_deposit_amount),
        .minimumWithdraw = amounts.Read(currency.min_withdraw_amount),
        .oneDayLimit = amounts.Read(isVerified ? currency.withdraw_limit_24h : currency.withdraw_limit_non_kyc_24h),
        .threeDayLimit = amounts.Read(isVerified ? currency.withdraw_limit_72h : currency.withdraw_limit_non_kyc_72h),
        .withdrawFee = amounts.Read(hasChain ? currency.withdraw_fee : currency.erc1155_withdraw_fee),
        .feeCurrency = currency.default_fee_currency,
    };
    made.isWithdrawEnabled = currency.withdrawal_enabled && amounts.areNumbers;
    return made;
}

}  // namespace harvale
