#pragma once
/// Encrypts messages for the game's server and for the web site. The keys are settings (`Deployment`).

#include <optional>
#include <string>

#include "engine/scene/Coroutine.h"

namespace harvale {

struct SecureMessage {
    /// Encrypts a message for the game's server, in Base64. If the settings have no public key, asks the server for its
    /// own. None without a key, or when the message is longer than one block.
    static Task<std::optional<std::string>> Encrypt(std::string message);

    /// Encrypts texts for the web site, which knows the same pass phrase.
    struct StringCipher {
        /// Returns salt, vector and cipher text in Base64, which differ every time. None without a pass phrase.
        static std::optional<std::string> Encrypt(const std::string& plainText);
    };
};

}  // namespace harvale
