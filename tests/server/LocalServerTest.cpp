// Web pages of the local server: each page that the game opens must have its text; the shop must know the player.

#include "LocalServerTest.h"

#include <set>

#include "engine/storage/Files.h"
#include "engine/text/Encoding.h"
#include "server/SecureMessage.h"
#include "server/records/Account.h"

namespace harvale {
namespace {

class PagesTest : public LocalServerTest {
protected:
    /// Returns the page as the game opens it, with the player's session in `profile`.
    std::string Page(const std::string& path) {
        std::optional<std::string> page;
        http.Send({.url = server.Url() + path + "?profile=" + profile},
                  [&](const HttpReply& reply) { page = reply.body; });
        while (!page) {
            http.WaitFor(20s);
            http.Poll();
        }
        return *page;
    }
    const std::string profile = PercentEncode(*SecureMessage::StringCipher::Encrypt(requests()->GetToken()));
};

/// Adds all addresses in the text that start with `begin`, without their queries.
void Collect(const std::string& text, const std::string& begin, std::set<std::string>& addresses) {
    for (size_t at = text.find(begin); at != std::string::npos; at = text.find(begin, at + 1))
        addresses.insert(text.substr(at, text.find_first_of("\\\"?{", at) - at));
}

TEST_F(PagesTest, WhateverTheGameOpensHasWords) {
    std::set<std::string> addresses{"blog/fishing-mini-game", "pages/blog/animal-health", "pages/support/tickets/new"};
    Collect(Page("api/v1/game/launch"), "pages/", addresses);
    Collect(Encode(Deployment::Current()).ToJson(), "pages/", addresses);
    Collect(*ReadFile("scenes/hud/sharing/SocialPanel.json"), "community/", addresses);
    addresses.erase("pages/");  // start of the support site's address; the game opens only its tickets
    EXPECT_GT(addresses.size(), 60U);
    for (const std::string& address : addresses)
        EXPECT_EQ(Page(address).find("</h1><p>This page belongs"), std::string::npos) << address;
}

TEST_F(PagesTest, OfAShopKnowWhoOpensThem) {
    server.SetBalance("usdt", 4321);
    const std::string other = "hazel@willowbrook.farm";
    Do(requests()->SendMailOtp(other, "false"));
    const HV_Auth last = Get(requests()->LoginVerify(other, "willow-brook", "", server.LastCode(other), false));
    settings.SetText("token", last.jwt_token);
    Get(requests()->GetUserProfile());

    const std::string page = Page("pages/store");
    EXPECT_NE(page.find(">4321</data> USDT"), std::string::npos) << page;
}

}  // namespace
}  // namespace harvale
