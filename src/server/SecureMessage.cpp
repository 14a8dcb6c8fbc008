#include "server/SecureMessage.h"

#include "engine/base/Log.h"
#include "engine/crypto/Crypto.h"
#include "engine/text/Encoding.h"
#include "server/Deployment.h"

namespace harvale {
namespace {

constexpr int derivationIterations = 1000;
constexpr size_t keyBytes = 32, saltBytes = 16, vectorBytes = 16;

}  // namespace

std::optional<std::string> SecureMessage::Encrypt(const std::string& message) {
    const std::optional<std::string> cipherText = crypto::EncryptRsa(Deployment::Current().publicKey, message);
    if (cipherText) return Base64Encode(*cipherText);
    Log::Error("A report cannot be enciphered with the server's public key");
    return std::nullopt;
}

std::optional<std::string> SecureMessage::StringCipher::Encrypt(const std::string& plainText) {
    const std::string& passPhrase = Deployment::Current().encryptDecryptPassword;
    const std::optional<std::string> salt = crypto::RandomBytes(saltBytes), vector = crypto::RandomBytes(vectorBytes);
    if (passPhrase.empty() || !salt || !vector) return std::nullopt;
    const std::optional<std::string> key = crypto::DeriveKey(passPhrase, *salt, derivationIterations, keyBytes);
    if (!key) return std::nullopt;
    const std::optional<std::string> cipherText = crypto::EncryptAes(*key, *vector, plainText);
    if (!cipherText) return std::nullopt;
    return Base64Encode(*salt + *vector + *cipherText);
}

}  // namespace harvale
