#include "engine/crypto/Crypto.h"

#include <openssl/decoder.h>
#include <openssl/err.h>
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <openssl/rsa.h>

#include <climits>
#include <memory>

namespace harvale::crypto {
namespace {

template <auto release>
struct Release {
    void operator()(auto* object) const { release(object); }
};
using Key = std::unique_ptr<EVP_PKEY, Release<EVP_PKEY_free>>;
using KeyContext = std::unique_ptr<EVP_PKEY_CTX, Release<EVP_PKEY_CTX_free>>;
using KeyDecoder = std::unique_ptr<OSSL_DECODER_CTX, Release<OSSL_DECODER_CTX_free>>;
using CipherContext = std::unique_ptr<EVP_CIPHER_CTX, Release<EVP_CIPHER_CTX_free>>;

const uint8_t* Bytes(std::string_view text) {
    return reinterpret_cast<const uint8_t*>(text.data());
}
uint8_t* Bytes(std::string& text) {
    return reinterpret_cast<uint8_t*>(text.data());
}

/// Removes the errors that a failure leaves in the thread's list: a TLS connection on the same thread would take them
/// for its own.
struct OpenSslErrorGuard {
    OpenSslErrorGuard() { ERR_set_mark(); }
    ~OpenSslErrorGuard() { ERR_pop_to_mark(); }
};

/// Reads both forms of a public key: "BEGIN PUBLIC KEY" and "BEGIN RSA PUBLIC KEY".
Key ReadPublicKey(std::string_view pem) {
    EVP_PKEY* key = nullptr;
    const KeyDecoder decoder(
        OSSL_DECODER_CTX_new_for_pkey(&key, "PEM", nullptr, "RSA", EVP_PKEY_PUBLIC_KEY, nullptr, nullptr));
    const uint8_t* bytes = Bytes(pem);
    size_t size = pem.size();
    if (decoder) OSSL_DECODER_from_data(decoder.get(), &bytes, &size);
    return Key(key);
}

enum class Direction { Decrypt, Encrypt };

std::optional<std::string> RunAes(Direction direction, std::string_view key, std::string_view vector,
                                  std::string_view input) {
    if (key.size() != 32 || vector.size() != 16 || input.size() > INT_MAX - 16) return std::nullopt;
    const OpenSslErrorGuard errorGuard;
    const CipherContext context(EVP_CIPHER_CTX_new());
    std::string output(input.size() + 16, '\0');
    int length = 0, lastLength = 0;
    const bool isDone =
        context &&
        EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, Bytes(key), Bytes(vector), int(direction)) == 1 &&
        EVP_CipherUpdate(context.get(), Bytes(output), &length, Bytes(input), int(input.size())) == 1 &&
        EVP_CipherFinal_ex(context.get(), Bytes(output) + length, &lastLength) == 1;
    if (!isDone) return std::nullopt;
    output.resize(size_t(length + lastLength));
    return output;
}

}  // namespace

std::optional<std::string> RandomBytes(size_t count) {
    std::string bytes(count, '\0');
    if (count > INT_MAX || RAND_bytes(Bytes(bytes), int(count)) != 1) return std::nullopt;
    return bytes;
}

std::optional<std::string> EncryptRsa(std::string_view publicKeyPem, std::string_view message) {
    const OpenSslErrorGuard errorGuard;
    const Key key = ReadPublicKey(publicKeyPem);
    if (!key) return std::nullopt;
    const KeyContext context(EVP_PKEY_CTX_new(key.get(), nullptr));
    if (!context || EVP_PKEY_encrypt_init(context.get()) != 1) return std::nullopt;
    if (EVP_PKEY_CTX_set_rsa_padding(context.get(), RSA_PKCS1_PADDING) != 1) return std::nullopt;
    std::string output(size_t(EVP_PKEY_get_size(key.get())), '\0');
    size_t length = output.size();
    if (EVP_PKEY_encrypt(context.get(), Bytes(output), &length, Bytes(message), message.size()) != 1)
        return std::nullopt;
    output.resize(length);
    return output;
}

std::optional<std::string> DeriveKey(std::string_view passPhrase, std::string_view salt, int iterations,
                                     size_t length) {
    std::string key(length, '\0');
    if (PKCS5_PBKDF2_HMAC_SHA1(passPhrase.data(), int(passPhrase.size()), Bytes(salt), int(salt.size()), iterations,
                               int(length), Bytes(key)) != 1) {
        return std::nullopt;
    }
    return key;
}

std::optional<std::string> EncryptAes(std::string_view key, std::string_view vector, std::string_view message) {
    return RunAes(Direction::Encrypt, key, vector, message);
}

std::optional<std::string> DecryptAes(std::string_view key, std::string_view vector, std::string_view cipherText) {
    return RunAes(Direction::Decrypt, key, vector, cipherText);
}

}  // namespace harvale::crypto
