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
    /// By key, letter case included: "exchange", "wallet", "terms"... Any other key counts as an address itself.
    static WebPage Find(const std::string& key);

    /// The address with the mark that tells the site that the game shows it.
    static std::string Marked(const std::string& address);
    /// The funds page at an action ("deposit", "withdraw", "buy") for a currency, which may be "".
    static std::string Funds(const std::string& action, const std::string& currency);
    static std::string Market(const std::string& assetMarket);
    /// For pages that open outside the game: marked, and on the game's own sites with the player's session in
    /// enciphered form.
    static std::string WithProfile(const std::string& address);

    /// The sites whose pages may know who the player is: the game's own, unless others could read along.
    static std::vector<std::string> OwnOrigins();
    static bool IsOwnSite(const std::string& address);
    /// What such a page runs to know the player.
    static std::string SessionScript(std::string_view token);
};

}  // namespace harvale
