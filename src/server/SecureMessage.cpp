#include "server/SecureMessage.h"

#include "engine/base/Log.h"
#include "engine/crypto/Crypto.h"
#include "engine/net/Url.h"
#include "engine/text/Encoding.h"
#include "server/Deployment.h"
#include "server/HV_Api.h"
#include "server/ServerCall.h"

namespace harvale {
namespace {

constexpr int derivationIterations = 1000;
constexpr size_t keyBytes = 32, saltBytes = 16, vectorBytes = 16;

Task<> FetchPublicKey() {
    const std::string address = HV_Api::publicKeyUrl;
    const std::optional<Url> url = Url::Parse(address);
    if (!url || !url->IsSafe()) co_return;  // somebody on the way could put in a key of his own
    const HttpReply reply = co_await Send({.url = address, .timeoutSeconds = 30});
    if (!reply.IsSuccess() || !reply.body.starts_with("-----BEGIN PUBLIC KEY")) co_return;
    Deployment deployment = Deployment::Current();
    deployment.publicKey = reply.body;
    Deployment::Use(deployment);
}

}  // namespace

Task<std::optional<std::string>> SecureMessage::Encrypt(std::string message) {
    if (Deployment::Current().publicKey.empty()) co_await FetchPublicKey();
    const std::optional<std::string> cipherText = crypto::EncryptRsa(Deployment::Current().publicKey, message);
    if (cipherText) co_return Base64Encode(*cipherText);
    Log::Error("A report cannot be enciphered with the server's public key");
    co_return std::nullopt;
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
