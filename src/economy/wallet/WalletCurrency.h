#pragma once
/// A currency in the wallet: how it comes in and goes out.

#include <string>

#include "server/records/Account.h"
#include "server/records/LaunchData.h"
#include "server/records/Market.h"
#include "session/AssetDetails.h"

namespace harvale {

struct WalletCurrency {
    std::string id;       ///< "usdt"
    std::string network;  ///< "TRC20", "erc1155"...
    int tokenId = -1;     ///< -1 for a currency that is no token of a collection
    bool isBuyEnabled = false;
    bool isWithdrawEnabled = false;
    double minimumDeposit = 0, minimumWithdraw = 0;
    double oneDayLimit = 0, threeDayLimit = 0;  ///< of withdrawals
    double withdrawFee = 0;
    std::string feeCurrency;  ///< in which the fee is paid

    /// "USDT"
    std::string Name() const;
    /// For players: "Tron" for TRC20. A network without such a name shows its own.
    std::string NetworkName() const;
};

/// Players whose identity isn't verified have limits of their own. `asset` is the currency in the catalogue, `chains`
/// are those of the launch data. With a figure that is no number, the currency cannot be withdrawn.
WalletCurrency MakeWalletCurrency(const Currency& currency, const AssetDetails& asset,
                                  const std::vector<BlockChainConf>& chains, bool isVerified);

}  // namespace harvale
