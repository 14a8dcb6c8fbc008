#pragma once
/// A currency in the wallet, with its rules for deposits and withdrawals.

#include <string>

#include "server/records/Account.h"
#include "server/records/LaunchData.h"
#include "server/records/Market.h"
#include "session/AssetDetails.h"

namespace harvale {

struct WalletCurrency {
    std::string id;       ///< "usdt"
    std::string network;  ///< "TRC20", "erc1155"...
    int tokenId = -1;     ///< -1 for currencies that aren't tokens of a collection
    bool isBuyEnabled = false;
    bool isWithdrawEnabled = false;
    double minimumDeposit = 0, minimumWithdraw = 0;
    double oneDayLimit = 0, threeDayLimit = 0;  ///< for withdrawals within 24 and 72 hours
    double withdrawFee = 0;
    std::string feeCurrency;  ///< currency in which the fee is paid

    /// "USDT"
    std::string Name() const;
    /// The network's name for players, such as "Tron" for TRC20; `network` itself if it has no such name.
    std::string NetworkName() const;
};

/// Players have other limits until they have passed the identity check (`isVerified`). `asset` is the currency's entry
/// in the catalogue, `chains` come from the launch data. Withdrawals are off if one of the exchange's amounts is
/// invalid.
WalletCurrency MakeWalletCurrency(const Currency& currency, const AssetDetails& asset,
                                  const std::vector<BlockChainConf>& chains, bool isVerified);

}  // namespace harvale
