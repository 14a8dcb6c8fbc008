// What the client hands to the local server's own pages.

#include "LocalServerTest.h"

#include "engine/text/Encoding.h"
#include "server/SecureMessage.h"
#include "server/records/Account.h"

namespace harvale {
namespace {

TEST_F(LocalServerTest, AShopPageKnowsWhoOpensIt) {
    const std::string profile = PercentEncode(*SecureMessage::StringCipher::Encrypt(requests()->GetToken()));
    server.SetBalance("usdt", 4321);
    const std::string other = "hazel@willowbrook.farm";
    Do(requests()->SendMailOtp(other, "false"));
    const HV_Auth last = Get(requests()->LoginVerify(other, "willow-brook", "", server.LastCode(other), false));
    settings.SetText("token", last.jwt_token);
    Get(requests()->GetUserProfile());

    std::string page;
    http.Send({.url = server.Url() + "pages/store?profile=" + profile},
              [&](const HttpReply& reply) { page = reply.body; });
    while (page.empty()) {
        http.WaitFor(20s);
        http.Poll();
    }
    EXPECT_NE(page.find("You have 4321 USDT"), std::string::npos) << page;
}

}  // namespace
}  // namespace harvale
