#pragma once
/// The game server that `./play` brings along: a program of its own beside this one, which ends with it.

#include <optional>
#include <string>

#include <sys/types.h>

namespace harvale {

class LocalServerProcess {
public:
    /// Starts it and waits until it answers. None when it cannot run; `problem` says why.
    static std::optional<LocalServerProcess> Start(const std::string& dataFolder, std::string& problem);
    /// Where it leaves a session of its own player: {"token", "uid", "playerId"}.
    static std::string SessionFile(const std::string& dataFolder) { return dataFolder + "/localserver-session.json"; }
    /// Where its public key stands.
    static std::string PublicKeyFile(const std::string& dataFolder) { return dataFolder + "/publickey.pem"; }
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
