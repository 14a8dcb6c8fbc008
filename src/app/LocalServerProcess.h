#pragma once
/// The game server that `./play` brings along: a program of its own beside this one, which ends with it.

#include <sys/types.h>

#include <optional>
#include <string>

#include "engine/json/JsonValue.h"

namespace harvale {

class LocalServerProcess {
public:
    /// Starts it and waits until it answers. None when it cannot run; `problem` says why.
    static std::optional<LocalServerProcess> Start(const std::string& dataFolder, std::string& problem);
    /// What it leaves in the folder for the game: the keys that they share ("publicKey", "passPhrase", "pushAppId")
    /// and, for a first start, a session of its own player ("token", "uid", "playerId"), unless that player's account
    /// was deleted. Null when there is nothing.
    static JsonValue Welcome(const std::string& dataFolder);
    LocalServerProcess(LocalServerProcess&& other) noexcept;
    LocalServerProcess& operator=(LocalServerProcess&& other) noexcept;
    ~LocalServerProcess();

    const std::string& url() const { return url_; }

private:
    LocalServerProcess(pid_t process, std::string url) : process(process), url_(std::move(url)) {}
    pid_t process;
    std::string url_;
};

}  // namespace harvale
