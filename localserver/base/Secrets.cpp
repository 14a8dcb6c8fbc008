#include "localserver/base/Secrets.h"

#include <fcntl.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/pem.h>
#include <openssl/rand.h>
#include <openssl/rsa.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cassert>
#include <cstdio>
#include <filesystem>
#include <stdexcept>
#include <vector>

namespace localserver {
namespace {

constexpr int hashRounds = 60000;
constexpr size_t hashBytes = 32;
constexpr int keyBits = 2048;
constexpr size_t saltBytes = 16, vectorBytes = 16, phraseRounds = 1000;
constexpr int64_t authenticatorStepSeconds = 30;
constexpr std::string_view base32 = "ABCDEFGHIJKLMNOPQRSTUVWXYZ234567";

std::string RandomBytes(size_t count) {
    std::string bytes(count, '\0');
    if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), int(count)) != 1) {
        throw std::runtime_error("The system has no random numbers to give");
    }
    return bytes;
}

std::string ToHex(std::string_view bytes) {
    static constexpr char hexDigits[] = "0123456789abcdef";
    std::string hex;
    for (const char byte : bytes) {
        hex += hexDigits[uint8_t(byte) >> 4];
        hex += hexDigits[uint8_t(byte) & 15];
    }
    return hex;
}

std::string SlowHash(std::string_view password, std::string_view salt) {
    std::string hash(hashBytes, '\0');
    PKCS5_PBKDF2_HMAC(password.data(), int(password.size()), reinterpret_cast<const unsigned char*>(salt.data()),
                      int(salt.size()), hashRounds, EVP_sha256(), int(hash.size()),
                      reinterpret_cast<unsigned char*>(hash.data()));
    return ToHex(hash);
}

std::string FromBase32(std::string_view text) {
    std::string bytes;
    unsigned bits = 0;
    int bitCount = 0;
    for (const char letter : text) {
        bits = (bits << 5 | unsigned(base32.find(letter) & 31)) & 0xFFFF;
        bitCount += 5;
        if (bitCount < 8) continue;
        bitCount -= 8;
        bytes += char(bits >> bitCount & 0xFF);
    }
    return bytes;
}

}  // namespace

std::string RandomHex(size_t byteCount) {
    return ToHex(RandomBytes(byteCount));
}

std::string RandomCode() {
    uint32_t number = 0;
    for (const char byte : RandomBytes(4)) number = number << 8 | uint8_t(byte);
    return std::to_string(100000 + number % 900000);
}

std::string RandomUuid() {
    std::string id = RandomHex(16);
    id[12] = '4';  // version 4: random
    id[16] = '8';
    for (const size_t place : {8, 13, 18, 23}) id.insert(place, "-");
    return id;
}

std::string HashPassword(std::string_view password) {
    const std::string salt = RandomHex(16);
    return salt + "$" + SlowHash(password, salt);
}

bool IsPassword(std::string_view password, const std::string& saltAndHash) {
    const size_t end = saltAndHash.find('$');
    if (end == std::string::npos) return false;
    const std::string hash = SlowHash(password, std::string_view(saltAndHash).substr(0, end));
    const std::string_view stored = std::string_view(saltAndHash).substr(end + 1);
    return stored.size() == hash.size() && CRYPTO_memcmp(stored.data(), hash.data(), hash.size()) == 0;
}

std::string ToBase64(std::string_view bytes) {
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    const int length = EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()),
                                       reinterpret_cast<const unsigned char*>(bytes.data()), int(bytes.size()));
    text.resize(size_t(length));
    return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
    std::string bytes(text.size() / 4 * 3 + 3, '\0');
    const int length = EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()),
                                       reinterpret_cast<const unsigned char*>(text.data()), int(text.size()));
    if (length < 0 || text.empty()) return std::nullopt;
    const size_t padding = text.ends_with("==") ? 2 : text.ends_with("=") ? 1 : 0;
    bytes.resize(size_t(length) - padding);
    return bytes;
}

std::optional<std::string> DecryptText(std::string_view base64, std::string_view phrase) {
    const std::string bytes = FromBase64(base64).value_or("");
    if (bytes.size() <= saltBytes + vectorBytes) return std::nullopt;
    const auto* salt = reinterpret_cast<const unsigned char*>(bytes.data());
    const auto *vector = salt + saltBytes, *cipher = vector + vectorBytes;
    const int cipherBytes = int(bytes.size() - saltBytes - vectorBytes);
    unsigned char key[32];
    PKCS5_PBKDF2_HMAC_SHA1(phrase.data(), int(phrase.size()), salt, saltBytes, phraseRounds, sizeof key, key);

    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                                  &EVP_CIPHER_CTX_free);
    std::string text(size_t(cipherBytes), '\0');
    auto* out = reinterpret_cast<unsigned char*>(text.data());
    int length = 0, rest = 0;
    const bool isRead = EVP_DecryptInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, key, vector) == 1 &&
                        EVP_DecryptUpdate(context.get(), out, &length, cipher, cipherBytes) == 1 &&
                        EVP_DecryptFinal_ex(context.get(), out + length, &rest) == 1;
    if (!isRead) return std::nullopt;
    text.resize(size_t(length) + size_t(rest));
    return text;
}

std::string NewAuthenticatorSecret() {
    std::string secret;
    for (const char byte : RandomBytes(16)) secret += base32[uint8_t(byte) & 31];
    return secret;
}

std::string AuthenticatorCode(const std::string& secret, int64_t seconds) {
    unsigned char counter[8];
    for (int i = 7, shift = 0; i >= 0; --i, shift += 8) {
        counter[i] = uint8_t(seconds / authenticatorStepSeconds >> shift);
    }
    const std::string key = FromBase32(secret);
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned length = 0;
    HMAC(EVP_sha1(), key.data(), int(key.size()), counter, sizeof counter, digest, &length);
    const int at = digest[length - 1] & 15;
    const uint32_t number = uint32_t(digest[at] & 0x7F) << 24 | uint32_t(digest[at + 1]) << 16 |
                            uint32_t(digest[at + 2]) << 8 | digest[at + 3];
    const std::string digits = std::to_string(number % 1000000);
    return std::string(6 - digits.size(), '0') + digits;
}

bool IsAuthenticatorCode(int64_t code, const std::string& secret, int64_t seconds) {
    for (const int64_t step : {-1, 0, 1}) {
        if (std::stoll(AuthenticatorCode(secret, seconds + step * authenticatorStepSeconds)) == code) return true;
    }
    return false;
}

namespace {

struct FreeKey {
    void operator()(EVP_PKEY* key) const { EVP_PKEY_free(key); }
    void operator()(EVP_PKEY_CTX* context) const { EVP_PKEY_CTX_free(context); }
    void operator()(BIO* text) const { BIO_free(text); }
    void operator()(std::FILE* file) const { std::fclose(file); }
};
using KeyHandle = std::unique_ptr<EVP_PKEY, FreeKey>;
using KeyContext = std::unique_ptr<EVP_PKEY_CTX, FreeKey>;
using KeyText = std::unique_ptr<BIO, FreeKey>;
using KeyFile = std::unique_ptr<std::FILE, FreeKey>;

KeyHandle ReadKey(const std::string& path) {
    const KeyFile file(std::fopen(path.c_str(), "r"));
    return KeyHandle(file ? PEM_read_PrivateKey(file.get(), nullptr, nullptr, nullptr) : nullptr);
}

/// Creates the file readable by its owner only, so that no other account can read the key at any moment.
void WriteKey(const std::string& path, EVP_PKEY* key) {
    const int descriptor = open(path.c_str(), O_CREAT | O_TRUNC | O_WRONLY | O_CLOEXEC, S_IRUSR | S_IWUSR);
    const KeyFile file(descriptor < 0 ? nullptr : fdopen(descriptor, "w"));
    if (!file || PEM_write_PrivateKey(file.get(), key, nullptr, nullptr, 0, nullptr, nullptr) != 1) {
        throw std::runtime_error("Can't write " + path);
    }
}

std::string PublicText(EVP_PKEY* key) {
    const KeyText text(BIO_new(BIO_s_mem()));
    PEM_write_bio_PUBKEY(text.get(), key);
    char* begin = nullptr;
    const long length = BIO_get_mem_data(text.get(), &begin);
    return std::string(begin, size_t(length));
}

}  // namespace

struct ReportKey::Pair {
    KeyHandle key;
};

ReportKey::ReportKey(std::string folder) : folder_(std::move(folder)) {}
ReportKey::~ReportKey() = default;

const ReportKey::Pair& ReportKey::Load() {
    std::call_once(loaded_, [this] {
        const std::string path = folder_ + "/privatekey.pem";
        pair_ = std::make_unique<Pair>();
        if (!folder_.empty()) pair_->key = ReadKey(path);
        if (pair_->key) return;
        pair_->key.reset(EVP_RSA_gen(keyBits));
        assert(pair_->key && "the key pair could not be made");
        if (folder_.empty()) return;
        WriteKey(path, pair_->key.get());
        const KeyFile publicFile(std::fopen((folder_ + "/publickey.pem").c_str(), "w"));
        if (publicFile) std::fputs(PublicText(pair_->key.get()).c_str(), publicFile.get());
    });
    return *pair_;
}

std::string ReportKey::PublicKey() {
    return PublicText(Load().key.get());
}

std::optional<std::string> ReportKey::DecryptText(std::string_view base64) {
    const std::optional<std::string> cipher = FromBase64(base64);
    const KeyContext context(EVP_PKEY_CTX_new(Load().key.get(), nullptr));
    if (!cipher || EVP_PKEY_decrypt_init(context.get()) != 1 ||
        EVP_PKEY_CTX_set_rsa_padding(context.get(), RSA_PKCS1_PADDING) != 1) {
        return std::nullopt;
    }
    std::string text(keyBits / 8, '\0');
    size_t length = text.size();
    const auto* bytes = reinterpret_cast<const unsigned char*>(cipher->data());
    if (EVP_PKEY_decrypt(context.get(), reinterpret_cast<unsigned char*>(text.data()), &length, bytes,
                         cipher->size()) != 1) {
        return std::nullopt;
    }
    text.resize(length);
    return text;
}

}  // namespace localserver
