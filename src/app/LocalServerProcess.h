#pragma once
/// The game server that `./play` brings along: a program of its own beside this one, which ends with it.

#include <sys/types.h>

#include <condition_variable>
#include <memory>
#include <mutex>
#include <string>
#include <thread>

#include "engine/json/JsonValue.h"

namespace harvale {

class LocalServerProcess {
public:
    /// Starts it and waits until it answers. None when it cannot run; `problem` says why. Should it end later, it is
    /// started again at the same address.
    static std::unique_ptr<LocalServerProcess> Start(const std::string& dataFolder, std::string& problem);
    /// What it leaves in the folder for the game: the keys that they share ("publicKey", "passPhrase", "pushAppId")
    /// and, for a first start, a session of its own player ("token", "uid", "playerId"), unless that player's account
    /// was deleted. Null when there is nothing.
    static JsonValue Welcome(const std::string& dataFolder);
    LocalServerProcess(const LocalServerProcess&) = delete;
    ~LocalServerProcess();

    const std::string& url() const { return url_; }

private:
    LocalServerProcess(pid_t process, std::string dataFolder, std::string url);
    void Watch();
    void WaitForEnd();

    const std::string dataFolder, url_;
    std::mutex mutex;  ///< guards the next two
    pid_t process;     ///< 0 while none runs
    bool isEnding = false;
    std::condition_variable ending;
    std::thread watcher;
};

}  // namespace harvale
