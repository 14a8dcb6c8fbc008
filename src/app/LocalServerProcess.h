#pragma once
/// Runs the local game server that `./play` uses: a process of its own, which ends with this one.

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
    /// Starts the server and waits until it answers. None, with the reason in `problem`, when it can't run. A server
    /// that ends later is started again at the same address.
    static std::unique_ptr<LocalServerProcess> Start(const std::string& dataFolder, std::string& problem);
    /// Reads what the server has written into the folder for the game: the keys that they share ("publicKey",
    /// "passPhrase", "pushAppId") and a session of the server's own player ("token", "uid", "playerId",
    /// "hasGuests"), unless that player's account was deleted. Null when there is no such file.
    static JsonValue Welcome(const std::string& dataFolder);
    LocalServerProcess(const LocalServerProcess&) = delete;
    ~LocalServerProcess();

    const std::string& url() const { return url_; }

private:
    LocalServerProcess(pid_t process, std::string dataFolder, std::string url);
    void Watch();
    void WaitForEnd();

    const std::string dataFolder, url_;
    std::mutex mutex;  ///< guards `process` and `isEnding`
    pid_t process;     ///< 0 while the server doesn't run
    bool isEnding = false;
    std::condition_variable ending;
    std::thread watcher;
};

}  // namespace harvale
