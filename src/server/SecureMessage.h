#pragma once
/// The two ciphers for what leaves the game. Their keys are settings (`Deployment`).

#include <optional>
#include <string>

#include "engine/scene/Coroutine.h"

namespace harvale {

struct SecureMessage {
    /// For the game's server only, in Base64. Where the installation has no public key, the server is asked for its
    /// own. None without one, or when the message is longer than one block.
    static Task<std::optional<std::string>> Encrypt(std::string message);

    /// For the web site, which knows the same pass phrase.
    struct StringCipher {
        /// Base64 of salt, vector and cipher text; it differs every time. None without a pass phrase.
        static std::optional<std::string> Encrypt(const std::string& plainText);
    };
};

}  // namespace harvale
