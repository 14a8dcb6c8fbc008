#pragma once
/// Encryption for data that leaves the game. Keys, messages and results are plain bytes; `Base64Encode` turns them into
/// text. The functions return none when they fail, as with an unusable key. `DecryptAes` doesn't notice every change
/// to a text.

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

namespace harvale::crypto {

/// Unpredictable bytes for keys, salts and vectors. None when the system has no randomness to give.
std::optional<std::string> RandomBytes(size_t count);

/// Encrypts with RSA (PKCS#1 version 1.5 padding), so that only the owner of the private key can read the message.
/// `publicKeyPem` is the public key's PEM text. The message may have as many bytes as the key's modulus, less 11.
std::optional<std::string> EncryptRsa(std::string_view publicKeyPem, std::string_view message);

/// A key of `length` bytes from a pass phrase: PBKDF2 with HMAC-SHA1.
std::optional<std::string> DeriveKey(std::string_view passPhrase, std::string_view salt, int iterations, size_t length);

/// AES-256 in CBC mode with PKCS#7 padding: a key of 32 bytes, a vector of 16 that no other message had.
std::optional<std::string> EncryptAes(std::string_view key, std::string_view vector, std::string_view message);
std::optional<std::string> DecryptAes(std::string_view key, std::string_view vector, std::string_view cipherText);

}  // namespace harvale::crypto
