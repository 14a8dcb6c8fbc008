#include "server/SecureMessage.h"

#include <gtest/gtest.h>

#include "localserver/base/Secrets.h"
#include "server/Deployment.h"

namespace harvale {
namespace {

TEST(SecureMessageTest, OnlyTheServerReadsAReport) {
    localserver::ReportKey key("");
    Deployment::Use({.publicKey = key.PublicKey()});
    const std::optional<std::string> report = SecureMessage::Encrypt("7:success").Take();
    ASSERT_TRUE(report);
    EXPECT_EQ(report->size(), 344U);
    EXPECT_EQ(key.DecryptText(*report), "7:success");
    EXPECT_FALSE(SecureMessage::Encrypt(std::string(246, 'x')).Take()) << "more than one block";
    Deployment::Use({.publicKey = "no key"});
    EXPECT_FALSE(SecureMessage::Encrypt("7:success").Take());
}

TEST(SecureMessageTest, TheWebSiteReadsWhatThePassPhraseEnciphers) {
    Deployment::Use({.encryptDecryptPassword = "pass phrase"});
    for (const std::string text : {"", "Bearer abc", "é"}) {
        const auto first = SecureMessage::StringCipher::Encrypt(text),
                   second = SecureMessage::StringCipher::Encrypt(text);
        ASSERT_TRUE(first && second);
        EXPECT_EQ(first->size(), 64U);
        EXPECT_NE(*first, *second);
        EXPECT_EQ(localserver::DecryptText(*first, "pass phrase"), text);
    }
    Deployment::Use({});
    EXPECT_FALSE(SecureMessage::StringCipher::Encrypt("Bearer abc"));
}

}  // namespace
}  // namespace harvale
