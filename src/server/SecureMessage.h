#pragma once
/// The two ciphers for what leaves the game. Their keys are settings (`Deployment`).

#include <optional>
#include <string>

#include "engine/scene/Coroutine.h"

namespace harvale {

struct SecureMessage {
    /// For the game's server only, in Base64. None without its public key, or when the message is longer than one
    /// block.
    static std::optional<std::string> Encrypt(const std::string& message);
    /// To be awaited before: where the installation has no key, a server may offer its own.
    static Task<> LearnKey();

    /// For the web site, which knows the same pass phrase.
    struct StringCipher {
        /// Base64 of salt, vector and cipher text; it differs every time. None without a pass phrase.
        static std::optional<std::string> Encrypt(const std::string& plainText);
    };
};

}  // namespace harvale
