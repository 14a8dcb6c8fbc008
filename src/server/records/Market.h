#pragma once
/// The exchange and the store. The exchange sends amounts and prices as decimal texts.

#include <string>
#include <vector>

#include "engine/json/Fields.h"

namespace harvale {

/// A pair that the exchange trades.
struct Market {
    std::string id, name;
    std::string base_unit;  ///< an asset id
    std::string quote_unit, min_price, max_price, min_amount;
    int amount_precision = 0, price_precision = 0;
    std::string state;

    HARVALE_RECORD(Market, id, name, base_unit, quote_unit, min_price, max_price, min_amount, amount_precision,
                   price_precision, state)
};

struct Ticker {
    std::string low, high, open, last, volume, amount, avg_price;
    std::string price_change_percent;  ///< ends in "%"
    std::string vol, market, at;

    HARVALE_RECORD(Ticker, low, high, open, last, volume, amount, avg_price, price_change_percent, vol, market, at)
};

/// The latest figures of one market.
struct Tickers {
    std::string market;  ///< mostly empty: the tickers are kept in a map by market id
    std::string at;
    Ticker ticker;

    HARVALE_RECORD(Tickers, market, at, ticker)
};

struct StoreAsset {
    std::string id, name;
    double price = 0;
    std::string currency;

    HARVALE_RECORD(StoreAsset, id, name, price, currency)
};

struct StoreAssets {
    std::vector<StoreAsset> assets;

    HARVALE_RECORD(StoreAssets, assets)
};

struct PackageAssets {
    std::string asset;
    int package = 0, quantity = 0;

    HARVALE_RECORD(PackageAssets, asset, package, quantity)
};

/// What the JSON text in `Package::options` holds.
struct PackageOptions {
    std::string desc, webView;

    HARVALE_RECORD(PackageOptions, desc, webView)
};

/// A pack of the store.
struct Package {
    std::vector<PackageAssets> assets;
    int id = 0;
    std::string name;
    double price = 0;
    std::string currency;
    int stock = 0, userLimit = 0;
    std::string bannerUrl;
    int sortOrder = 0;                 ///< the shop shows lower ones first
    std::string options;               ///< a JSON object as text, see `PackageOptions`
    std::string description;           ///< from `options`
    std::string storeUrl;              ///< from `options`
    double referralDiscountPrice = 0;  ///< what invited players pay; 0 for others

    HARVALE_RECORD(Package, assets, id, name, price, currency, stock, userLimit, bannerUrl, sortOrder, options,
                   description, storeUrl, referralDiscountPrice)
};

struct Currency {
    std::string id, name, explorer_transaction, explorer_address, type;
    bool deposit_enabled = false, withdrawal_enabled = false;
    std::string deposit_fee, min_deposit_amount, withdraw_fee, min_withdraw_amount, withdraw_limit_24h,
        withdraw_limit_72h, withdraw_limit_non_kyc_24h, withdraw_limit_non_kyc_72h, icon_url;
    int min_confirmations = 0;
    bool buy_enable = false, visible = false;
    std::string default_fee_currency, erc1155_withdraw_fee;

    HARVALE_RECORD(Currency, id, name, explorer_transaction, explorer_address, type, deposit_enabled,
                   withdrawal_enabled, deposit_fee, min_deposit_amount, withdraw_fee, min_withdraw_amount,
                   withdraw_limit_24h, withdraw_limit_72h, withdraw_limit_non_kyc_24h, withdraw_limit_non_kyc_72h,
                   icon_url, min_confirmations, buy_enable, visible, default_fee_currency, erc1155_withdraw_fee)
};

struct TradeHistoryData {
    int id = 0;
    std::string price, amount, total, fee_currency, fee, fee_amount, market, created_at, taker_type;
    std::string side;  ///< "buy" or "sell"
    int order_id = 0;

    HARVALE_RECORD(TradeHistoryData, id, price, amount, total, fee_currency, fee, fee_amount, market, created_at,
                   taker_type, side, order_id)
};

}  // namespace harvale
