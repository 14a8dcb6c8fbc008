#pragma once
/// Runs the server with the farm Sunny Acre, whose player is signed in. Other players can sign up or in.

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

    /// Signs up a new player.
    Client SignUp(const std::string& name, const std::string& invitation = "") {
        const std::string mail = name + "@new.farm";
        const std::string form =
            "firstName=" + name + "&email=" + mail + "&password=hay-and-straw&refCode=" + invitation;
        Client(server).Post("api/v2/game/auth/signup", form);
        const Answer answer =
            Client(server).Post("api/v2/game/auth/signup/verify_otp", form + "&otp=" + server.LastCode(mail));
        return Client(server, answer.Data()["user"]["jwt_token"].Text());
    }

    /// Signs in Hazel, the owner of the second farm, Willowbrook.
    Client SignInHazel() {
        const std::string mail = "hazel@willowbrook.farm", form = "email=" + mail + "&password=willow-brook&otp=0";
        Client(server).Post("api/v2/game/auth/signin/otp", form);
        const Answer answer =
            Client(server).Post("api/v2/game/auth/signin/verify_otp", form + "&loginOtp=" + server.LastCode(mail));
        return Client(server, answer.Data()["user"]["jwt_token"].Text());
    }

    static double BalanceOf(const Client& client, const std::string& asset) {
        const Answer balances = client.Get("api/v1/game/player/asset_balances");
        for (const Json& balance : balances.Data()["balances"].Items()) {
            if (balance["asset"]["id"].Text() == asset) return balance["balance"].Number();
        }
        return 0;
    }

    /// Returns the position id of the asset's first object on the farm.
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

    /// Returns `text` as the form field "data", encrypted with the server's public key as the game does.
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

    LocalServer server{Options::ForTests()};
    std::unique_ptr<Client> player;
};

}  // namespace localserver
