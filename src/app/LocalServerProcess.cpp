#include "app/LocalServerProcess.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <poll.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <csignal>
#include <cstring>
#include <filesystem>
#include <utility>
#include <vector>

#include "engine/storage/Files.h"

extern char** environ;

namespace harvale {
namespace {

constexpr int longestStartMilliseconds = 20000;

std::string BesideThisProgram(const char* name) {
    std::error_code error;
    return std::filesystem::read_symlink("/proc/self/exe", error).replace_filename(name).string();
}

/// The first line that arrives, or "" when the other side closes or takes too long.
std::string ReadLine(int from) {
    std::string line;
    pollfd waiting{from, POLLIN, 0};
    char letter = 0;
    while (poll(&waiting, 1, longestStartMilliseconds) > 0 && read(from, &letter, 1) == 1 && letter != '\n')
        line += letter;
    return line;
}

/// Starts a program whose output goes to `output`. 0, or the error's number.
int Spawn(std::vector<std::string> words, int output, pid_t& process) {
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_adddup2(&files, output, STDOUT_FILENO);
    posix_spawn_file_actions_addopen(&files, STDIN_FILENO, "/dev/null", O_RDONLY, 0);
    std::vector<char*> arguments;
    for (std::string& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    const int failure = posix_spawn(&process, arguments[0], &files, nullptr, arguments.data(), environ);
    posix_spawn_file_actions_destroy(&files);
    return failure;
}

std::string SessionFile(const std::string& dataFolder) {
    return dataFolder + "/localserver-session.json";
}

}  // namespace

JsonValue LocalServerProcess::Welcome(const std::string& dataFolder) {
    return JsonValue::Parse(ReadFile(SessionFile(dataFolder)).value_or("")).value_or(JsonValue());
}

std::optional<LocalServerProcess> LocalServerProcess::Start(const std::string& dataFolder, std::string& problem) {
    const std::string program = BesideThisProgram("localserver");
    int lines[2];
    if (pipe2(lines, O_CLOEXEC) != 0) {
        problem = fmt::format("The local server cannot start: {}.", std::strerror(errno));
        return std::nullopt;
    }
    pid_t process = 0;
    const int failure = Spawn(
        {program, "--data", dataFolder + "/localserver.db", "--session", SessionFile(dataFolder), "--with-parent"},
        lines[1], process);
    close(lines[1]);
    const std::string line = failure == 0 ? ReadLine(lines[0]) : "";
    close(lines[0]);
    if (failure != 0) {
        problem = fmt::format("The local server {} cannot start: {}.", program, std::strerror(failure));
        return std::nullopt;
    }
    LocalServerProcess server(process, line.substr(std::min(line.find("http://"), line.size())));
    if (!server.url().empty()) return server;
    problem = "The local server did not start; its own message stands above.";
    return std::nullopt;
}

LocalServerProcess::LocalServerProcess(LocalServerProcess&& other) noexcept
    : process(std::exchange(other.process, 0)), url_(std::move(other.url_)) {}

LocalServerProcess& LocalServerProcess::operator=(LocalServerProcess&& other) noexcept {
    std::swap(process, other.process);
    std::swap(url_, other.url_);
    return *this;
}

LocalServerProcess::~LocalServerProcess() {
    if (process <= 0) return;
    kill(process, SIGTERM);
    waitpid(process, nullptr, 0);
}

}  // namespace harvale
