#pragma once
/// Sunny Acre with its player signed in.

#include <gtest/gtest.h>
#include <openssl/evp.h>
#include <openssl/pem.h>
#include <openssl/rsa.h>

#include "localserver/Client.h"

namespace localserver {

class Play : public testing::Test {
protected:
    void SetUp() override {
        server.Start();
        player = std::make_unique<Client>(server, server.OwnSession().token);
    }

    /// The first object on the farm that stands for the asset.
    std::string PositionOf(const std::string& asset) {
        const Answer kinds = player->Get("api/v1/game/positions/game_objects");
        const Answer positions = player->Get("api/v1/game/positions");
        for (const Json& position : positions.Data()["positions"].Items()) {
            for (const Json& kind : kinds.Data()["objects"].Items()) {
                if (kind["asset"].Text() == asset && kind["id"].Integer() == position["objId"].Integer()) {
                    return position["id"].Scalar();
                }
            }
        }
        return "0";
    }

    /// The form field "data" as a player's program sends it: enciphered with the server's public key.
    std::string Enciphered(const std::string& text) {
        const std::string pem = server.PublicKey();
        BIO* file = BIO_new_mem_buf(pem.data(), int(pem.size()));
        EVP_PKEY* key = PEM_read_bio_PUBKEY(file, nullptr, nullptr, nullptr);
        EVP_PKEY_CTX* context = EVP_PKEY_CTX_new(key, nullptr);
        EVP_PKEY_encrypt_init(context);
        EVP_PKEY_CTX_set_rsa_padding(context, RSA_PKCS1_PADDING);
        std::string cipher(256, '\0');
        size_t length = cipher.size();
        EVP_PKEY_encrypt(context, reinterpret_cast<unsigned char*>(cipher.data()), &length,
                         reinterpret_cast<const unsigned char*>(text.data()), text.size());
        EVP_PKEY_CTX_free(context);
        EVP_PKEY_free(key);
        BIO_free(file);
        std::string form = "data=";
        for (const char letter : ToBase64(cipher)) form += letter == '+' ? "%2B" : std::string(1, letter);
        return form;
    }

    LocalServer server;
    std::unique_ptr<Client> player;
};

}  // namespace localserver
