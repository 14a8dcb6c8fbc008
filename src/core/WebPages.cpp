#include "core/WebPages.h"

#include <fmt/format.h>

#include <set>

#include "core/ports/LaunchFacts.h"
#include "core/ports/OwnSites.h"
#include "engine/net/Url.h"
#include "engine/text/Encoding.h"
#include "engine/text/Text.h"

namespace harvale {
namespace {

std::string WithQuery(const std::string& address, const std::string& query) {
    return address + (address.find('?') == std::string::npos ? "?" : "&") + query;
}

/// A page whose address is in the launch data under `topic`, or the page at `path` below it.
struct PageRow {
    const char* key;
    const char* title;
    const char* topic;
    const char* path = "";
};

constexpr PageRow pageRows[] = {
    {"myAssets", "My Assets", "myAssets"},
    {"exchange", "Exchange", "exchange"},
    {"wallet", "Wallet", "wallet"},
    {"funds", "Funds", "funds"},
    {"blog", "Harvale Blog", "blog"},
    {"gcConversion", "GC Conversion", "gcConversion"},
    {"terms", "Terms", "terms"},
    {"privacy", "Privacy", "privacy"},
    {"store", "Store", "store"},
    {"referral", "Referral", "referral"},
    {"Animal Feed", "Animal Feed", "blog", "/animal-health"},
    {"fruitMarket", "Fruit Market", "exchange", "/frftrx"},
    {"cornMarket", "Corn Market", "exchange", "/coftrx"},
    {"carrotMarket", "Carrot Market", "exchange", "/caftrx"},
    {"hvxUnlock", "HVX Unlock", "hvxUnlock"},
};

/// The origin as browsers write it; "" unless it is HTTPS or on this machine.
std::string SafeOrigin(const std::string& address) {
    const std::optional<Url> url = Url::Parse(address);
    return url && url->IsSafe() ? url->scheme + "://" + url->HostWithPort() : "";
}

}  // namespace

WebPage WebPages::Find(const std::string& key) {
    for (const PageRow& row : pageRows) {
        if (key == row.key) return {row.title, Marked(launchFacts->Page(row.topic) + row.path)};
    }
    if (key == "deposit") return {"Deposit", Funds(key, "")};
    if (key == "withdraw") return {"Withdraw", Funds(key, "")};
    if (key == "buy") return {"Buy", Funds(key, "")};
    if (key == "FAQ") return {"FAQ", Marked(WithoutSlashes(ownSites->mainDomain()) + "/faq")};
    if (key == "Game Assets") return {"Game Assets", Marked(ownSites->publicSite + "/game-assets")};
    if (key == "SH_Blog") return {"Super Hero", ownSites->publicSite + "/blog/harvale-superhero-abilities/"};
    if (key == "tutorial") return {"Harvale Videos", WithQuery(ownSites->tutorialVideo, "controls=0")};
    const bool needsSlash = !key.empty() && !key.ends_with('/');
    return {"", key + (needsSlash ? "/" : "") + "?webView=1"};
}

std::string WebPages::Marked(const std::string& address) {
    return WithQuery(address, "webView=1");
}

std::string WebPages::Funds(const std::string& action, const std::string& currency) {
    return fmt::format("{}?action={}&currency={}&webView=1", launchFacts->Page("funds"), PercentEncode(ToLower(action)),
                       PercentEncode(ToLower(currency)));
}

std::string WebPages::Market(const std::string& assetMarket) {
    return launchFacts->Page("exchange") + "/" + PercentEncode(assetMarket);
}

std::string WebPages::WithProfile(const std::string& address) {
    const std::string marked = Marked(address);
    if (!IsOwnSite(address)) return marked;
    const std::optional<std::string> profile = ownSites->profile();
    return profile ? marked + "&profile=" + PercentEncode(*profile) : marked;
}

std::vector<std::string> WebPages::OwnOrigins() {
    std::set<std::string> origins{SafeOrigin(ownSites->mainDomain())};
    for (const auto& [topic, address] : launchFacts->pages) origins.insert(SafeOrigin(address));
    origins.erase("");
    return {origins.begin(), origins.end()};
}

bool WebPages::IsOwnSite(const std::string& address) {
    const std::vector<std::string> own = OwnOrigins();
    return std::find(own.begin(), own.end(), SafeOrigin(address)) != own.end();
}

std::string WebPages::SessionScript(std::string_view token) {
    std::string literal;
    for (const char letter : token) {
        const bool isPlain =
            std::isalnum(uint8_t(letter)) || std::string_view(" -_.~+/=:").find(letter) != std::string_view::npos;
        literal += isPlain ? std::string(1, letter) : fmt::format("\\x{:02x}", uint8_t(letter));
    }
    return "localStorage.setItem('authToken','" + literal + "');";
}

}  // namespace harvale
