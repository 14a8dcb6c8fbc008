#include "engine/crypto/Crypto.h"

#include <gtest/gtest.h>
#include <openssl/err.h>
#include <openssl/evp.h>
#include <openssl/pem.h>
#include <openssl/rsa.h>

namespace harvale {
namespace {

std::string FromHex(std::string_view hex) {
    std::string bytes;
    for (size_t i = 0; i < hex.size(); i += 2) bytes += char(std::stoi(std::string(hex.substr(i, 2)), nullptr, 16));
    return bytes;
}

/// Stands in for the server: has an RSA key pair, and decrypts what the game has encrypted.
class Server {
public:
    explicit Server(unsigned bits) : key(EVP_RSA_gen(bits)) {}
    ~Server() { EVP_PKEY_free(key); }

    std::string PublicKey(bool isOldForm) const {
        BIO* memory = BIO_new(BIO_s_mem());
        if (isOldForm) {
            // PKCS #1: the bare key, without the header that names its algorithm.
            uint8_t* bytes = nullptr;
            const int size = i2d_PublicKey(key, &bytes);
            PEM_write_bio(memory, "RSA PUBLIC KEY", "", bytes, size);
            OPENSSL_free(bytes);
        } else {
            PEM_write_bio_PUBKEY(memory, key);
        }
        char* text = nullptr;
        const long size = BIO_get_mem_data(memory, &text);
        std::string pem(text, size_t(size));
        BIO_free(memory);
        return pem;
    }

    std::string Decrypt(const std::string& cipherText) const {
        EVP_PKEY_CTX* context = EVP_PKEY_CTX_new(key, nullptr);
        EVP_PKEY_decrypt_init(context);
        EVP_PKEY_CTX_set_rsa_padding(context, RSA_PKCS1_PADDING);
        std::string message(cipherText.size(), '\0');
        size_t length = message.size();
        const int result = EVP_PKEY_decrypt(context, reinterpret_cast<uint8_t*>(message.data()), &length,
                                            reinterpret_cast<const uint8_t*>(cipherText.data()), cipherText.size());
        EVP_PKEY_CTX_free(context);
        return result == 1 ? message.substr(0, length) : "unreadable";
    }

private:
    EVP_PKEY* key;
};

TEST(Crypto, TheServerReadsWhatWasEncryptedForIt) {
    const Server server(1024);
    const std::string longest(128 - 11, 'x');
    for (const bool isOldForm : {false, true}) {
        for (const std::string& message : {std::string("120:45:1"), longest, std::string()}) {
            const auto cipherText = crypto::EncryptRsa(server.PublicKey(isOldForm), message);
            ASSERT_TRUE(cipherText);
            EXPECT_EQ(cipherText->size(), 128u);
            EXPECT_EQ(server.Decrypt(*cipherText), message);
        }
    }
    EXPECT_FALSE(crypto::EncryptRsa(server.PublicKey(false), longest + "x"));
    EXPECT_FALSE(crypto::EncryptRsa("", "message"));
    EXPECT_FALSE(crypto::EncryptRsa("-----BEGIN PUBLIC KEY-----\nAAAA\n-----END PUBLIC KEY-----\n", "message"));
    // A failure must leave nothing in OpenSSL's error queue: the thread's secure connections read the same queue.
    EXPECT_EQ(ERR_peek_error(), 0u);
}

TEST(Crypto, DerivesTheStandardsKeys) {
    EXPECT_EQ(crypto::DeriveKey("password", "salt", 4096, 20), FromHex("4b007901b765489abead49d926f721d065a429c1"));
    EXPECT_EQ(crypto::DeriveKey("passwordPASSWORDpassword", "saltSALTsaltSALTsaltSALTsaltSALTsalt", 4096, 25),
              FromHex("3d2eec4fe41c849b80c8d83662c0e44a8b291a964cf2f07038"));
}

TEST(Crypto, AesMatchesTheStandardAndReadsBack) {
    const std::string key = FromHex("603deb1015ca71be2b73aef0857d77811f352c073b6108d72d9810a30914dff4");
    const std::string vector = FromHex("000102030405060708090a0b0c0d0e0f");
    const auto block = crypto::EncryptAes(key, vector, FromHex("6bc1bee22e409f96e93d7e117393172a"));
    ASSERT_TRUE(block);
    EXPECT_EQ(block->substr(0, 16), FromHex("f58c4c04d6e5f1ba779eabfb5f7bfbd6"));
    for (const size_t size : {0u, 1u, 15u, 16u, 1000u}) {
        const std::string message(size, 'm');
        const auto cipherText = crypto::EncryptAes(key, vector, message);
        ASSERT_TRUE(cipherText);
        EXPECT_EQ(cipherText->size(), size / 16 * 16 + 16);
        EXPECT_EQ(crypto::DecryptAes(key, vector, *cipherText), message);
    }
    EXPECT_FALSE(crypto::DecryptAes(key, vector, block->substr(0, 20)));
    EXPECT_FALSE(crypto::EncryptAes("short", vector, "message"));
    EXPECT_FALSE(crypto::EncryptAes(key, "short", "message"));
}

TEST(Crypto, RandomBytesDiffer) {
    const auto first = crypto::RandomBytes(16), second = crypto::RandomBytes(16);
    ASSERT_TRUE(first && second);
    EXPECT_EQ(first->size(), 16u);
    EXPECT_NE(first, second);
}

}  // namespace
}  // namespace harvale
