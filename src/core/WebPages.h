#pragma once
/// Titles and addresses of the web pages that the game opens, and what it adds to an address.

#include <string>
#include <string_view>
#include <vector>

namespace harvale {

struct WebPage {
    std::string title;  ///< "" for an unknown key
    std::string address;
};

struct WebPages {
    /// Finds a page by its key, which is case-sensitive: "exchange", "wallet", "terms"... Any other key is taken as an
    /// address.
    static WebPage Find(const std::string& key);

    /// The address with "webView=1", by which the site knows that the game shows it.
    static std::string Marked(const std::string& address);
    /// The funds page at an action ("deposit", "withdraw", "buy") for a currency, which may be "".
    static std::string Funds(const std::string& action, const std::string& currency);
    static std::string Market(const std::string& assetMarket);
    /// Returns the address for a page that opens outside the game: with "webView=1" and, on the game's own sites, with
    /// the player's encrypted session.
    static std::string WithProfile(const std::string& address);

    /// Origins that get the player's session: the game's own, if on HTTPS or on this machine.
    static std::vector<std::string> OwnOrigins();
    static bool IsOwnSite(const std::string& address);
    /// JavaScript that stores the player's session in a page of the game's own sites.
    static std::string SessionScript(std::string_view token);
};

}  // namespace harvale
