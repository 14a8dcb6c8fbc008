// The game server as a program of its own. docs/localserver.md tells how to use it.

#include <fcntl.h>
#include <signal.h>
#include <sys/stat.h>
#include <unistd.h>

#include <charconv>
#include <cstdio>
#include <exception>
#include <optional>
#include <string>
#include <string_view>

#include "localserver/LocalServer.h"

namespace {

using namespace localserver;

constexpr const char* help =
    "localserver [--port N] [--data FILE.db] [--farm NAME|FILE] [--session FILE] [--test-door] [--with-parent]\n"
    "  --port N       port on 127.0.0.1; a free one when not given\n"
    "  --data FILE    database file, made when missing; without it nothing is kept\n"
    "  --farm NAME    farm of a new database: sunny_acre, full_farm, or a file\n"
    "  --session FILE writes a session of that farm's account, and the server's keys, to a file that only you can "
    "read\n"
    "  --test-door    faults, records and clock over HTTP, below /_test/\n"
    "  --with-parent  ends when the program that started it is gone, and refuses other accounts of this machine\n";

struct Arguments {
    Options options;
    std::string sessionPath;
    bool endsWithParent = false;
};

std::optional<uint16_t> ReadPort(std::string_view text) {
    uint16_t port = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), port);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return port;
}

/// None when an option is unknown or lacks its value, and when the port is no valid number.
std::optional<Arguments> ReadArguments(int count, char** values) {
    Arguments arguments;
    for (int i = 1; i < count; ++i) {
        const std::string_view name = values[i];
        if (name == "--test-door") {
            arguments.options.hasTestDoor = true;
            continue;
        }
        if (name == "--with-parent") {
            arguments.endsWithParent = arguments.options.isForOwnUser = true;
            continue;
        }
        if (++i == count) return std::nullopt;
        const std::string value = values[i];
        const std::optional<uint16_t> port = name == "--port" ? ReadPort(value) : std::nullopt;
        if (port) {
            arguments.options.port = *port;
        } else if (name == "--data") {
            arguments.options.databasePath = value;
        } else if (name == "--farm") {
            arguments.options.farm = value;
        } else if (name == "--session") {
            arguments.sessionPath = value;
        } else {
            return std::nullopt;
        }
    }
    arguments.options.recordsRequests = arguments.options.hasTestDoor;
    return arguments;
}

/// Writes what the game needs for a start without sign-in.
bool WriteSession(const std::string& path, LocalServer& server) {
    Json welcome = {
        {"publicKey", server.PublicKey()}, {"passPhrase", server.PassPhrase()}, {"pushAppId", server.PushAppId()}};
    const Session session = server.OwnSession();
    if (!session.token.empty()) {
        welcome.Set("token", session.token).Set("uid", session.uid).Set("playerId", session.playerId);
        welcome.Set("hasGuests", session.hasGuests);
    }
    const std::string text = welcome.Write();
    const int file = open(path.c_str(), O_CREAT | O_TRUNC | O_WRONLY | O_CLOEXEC, S_IRUSR | S_IWUSR);
    if (file < 0) return false;
    const bool isWritten = write(file, text.data(), text.size()) == ssize_t(text.size());
    return close(file) == 0 && isWritten;
}

/// Writes mails to standard error, where players find the codes that a real server would mail.
void ShowMail(const Mail& mail) {
    std::fprintf(stderr, "Mail to %s: %s%s%s\n", mail.to.c_str(), mail.subject.c_str(), mail.code.empty() ? "" : ": ",
                 mail.code.c_str());
}

/// Waits until the server is told to end. Also returns when the process `parent` has ended, unless that is 0.
void WaitForEnd(const sigset_t& signals, pid_t parent) {
    constexpr timespec halfSecond{0, 500'000'000};
    while (sigtimedwait(&signals, nullptr, &halfSecond) < 0) {
        if (parent != 0 && getppid() != parent) return;
    }
}

}  // namespace

int main(int count, char** values) {
    const pid_t parent = getppid();  // asked first: it may be gone before the server is ready
    std::optional<Arguments> arguments = ReadArguments(count, values);
    if (!arguments) {
        std::fputs(help, stderr);
        return 2;
    }
    // Blocked before the first thread starts, so that only WaitForEnd gets them.
    sigset_t signals;
    sigemptyset(&signals);
    sigaddset(&signals, SIGTERM);
    sigaddset(&signals, SIGINT);
    pthread_sigmask(SIG_BLOCK, &signals, nullptr);
    arguments->options.onMail = ShowMail;
    try {
        LocalServer server(arguments->options);
        server.Start();
        if (!arguments->sessionPath.empty() && !WriteSession(arguments->sessionPath, server)) {
            std::fprintf(stderr, "Can't write %s\n", arguments->sessionPath.c_str());
            return 1;
        }
        const std::string url = server.Url();
        std::printf("listening on %s\n", url.substr(0, url.size() - 1).c_str());
        std::fflush(stdout);
        WaitForEnd(signals, arguments->endsWithParent ? parent : 0);
    } catch (const std::exception& problem) {
        std::fprintf(stderr, "%s\n", problem.what());
        return 1;
    }
    return 0;
}
