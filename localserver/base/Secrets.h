#pragma once
/// Passwords, session tokens, authenticator codes, and the key with which clients encrypt their scores.

#include <cstdint>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>

namespace localserver {

/// Random bytes as lower-case hexadecimal digits.
std::string RandomHex(size_t byteCount);
/// Six digits that never begin with a zero, as clients send codes as numbers.
std::string RandomCode();
/// 36 characters, such as "0f8fad5b-d9cb-469f-8165-70867728950e".
std::string RandomUuid();

/// "salt$hash", never the password itself.
std::string HashPassword(std::string_view password);
bool IsPassword(std::string_view password, const std::string& saltAndHash);

std::string ToBase64(std::string_view bytes);
/// None when the text is no Base64.
std::optional<std::string> FromBase64(std::string_view text);

/// Decrypts what a client has encrypted with a shared phrase: Base64 of salt, start vector and AES text. With another
/// phrase or a damaged text, returns none or nonsense.
std::optional<std::string> DecryptText(std::string_view base64, std::string_view phrase);

/// A secret for an authenticator app, in the letters that such apps take.
std::string NewAuthenticatorSecret();
/// The six-digit code that the app shows at that moment.
std::string AuthenticatorCode(const std::string& secret, int64_t seconds);
/// Accepts the code of the present half minute, and those of the half minutes before and after it.
bool IsAuthenticatorCode(int64_t code, const std::string& secret, int64_t seconds);

/// The server's RSA key pair, made when it is first needed.
class ReportKey {
public:
    /// Keeps the pair in `folder` as "privatekey.pem" and "publickey.pem"; an empty folder keeps it in memory.
    explicit ReportKey(std::string folder);
    ~ReportKey();

    /// The public key in PEM form, for clients.
    std::string PublicKey();
    /// Decrypts a text. When it wasn't encrypted with the public key, returns none or nonsense.
    std::optional<std::string> DecryptText(std::string_view base64);

private:
    struct Pair;
    const Pair& Load();

    std::string folder_;
    std::once_flag loaded_;
    std::unique_ptr<Pair> pair_;
};

}  // namespace localserver
