#include "server/SecureMessage.h"

#include <gtest/gtest.h>

#include "engine/crypto/Crypto.h"
#include "engine/text/Encoding.h"
#include "localserver/base/Secrets.h"
#include "server/Deployment.h"

namespace harvale {
namespace {

TEST(SecureMessageTest, OnlyTheServerReadsAReport) {
    localserver::ReportKey key("");
    Deployment::Use({.publicKey = key.PublicKey()});
    const std::optional<std::string> report = SecureMessage::Encrypt("7:success");
    ASSERT_TRUE(report);
    EXPECT_EQ(report->size(), 344U);
    EXPECT_EQ(key.Decipher(*report), "7:success");
    EXPECT_FALSE(SecureMessage::Encrypt(std::string(246, 'x'))) << "more than one block";
    Deployment::Use({.publicKey = "no key"});
    EXPECT_FALSE(SecureMessage::Encrypt("7:success"));
}

/// What the web site does with it.
std::optional<std::string> Decipher(const std::string& text, const std::string& passPhrase) {
    const std::string bytes = Base64Decode(text).value_or("");
    const auto key = crypto::DeriveKey(passPhrase, bytes.substr(0, 16), 1000, 32);
    return crypto::DecryptAes(key.value_or(""), bytes.substr(16, 16), bytes.substr(32));
}

TEST(SecureMessageTest, TheWebSiteReadsWhatThePassPhraseEnciphers) {
    Deployment::Use({.encryptDecryptPassword = "pass phrase"});
    for (const std::string text : {"", "Bearer abc", "é"}) {
        const auto first = SecureMessage::StringCipher::Encrypt(text),
                   second = SecureMessage::StringCipher::Encrypt(text);
        ASSERT_TRUE(first && second);
        EXPECT_EQ(first->size(), 64U);
        EXPECT_NE(*first, *second);
        EXPECT_EQ(Decipher(*first, "pass phrase"), text);
    }
    Deployment::Use({});
    EXPECT_FALSE(SecureMessage::StringCipher::Encrypt("Bearer abc"));
}

}  // namespace
}  // namespace harvale
