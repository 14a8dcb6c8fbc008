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

/// Reads one line, or the part that has come when the other side closes or takes too long.
std::string ReadLine(int from) {
    std::string line;
    pollfd waiting{from, POLLIN, 0};
    char letter = 0;
    while (poll(&waiting, 1, longestStartMilliseconds) > 0 && read(from, &letter, 1) == 1 && letter != '\n')
        line += letter;
    return line;
}

/// Starts a program whose output goes to `output`. Returns 0, or the error's number.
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

std::vector<std::string> CommandLine(const std::string& dataFolder) {
    return {BesideThisProgram("localserver"), "--data",       dataFolder + "/localserver.db", "--session",
            SessionFile(dataFolder),          "--with-parent"};
}

}  // namespace

JsonValue LocalServerProcess::Welcome(const std::string& dataFolder) {
    return JsonValue::Parse(ReadFile(SessionFile(dataFolder)).value_or("")).value_or(JsonValue());
}

std::unique_ptr<LocalServerProcess> LocalServerProcess::Start(const std::string& dataFolder, std::string& problem) {
    int lines[2];
    if (pipe2(lines, O_CLOEXEC) != 0) {
        problem = fmt::format("The local server cannot start: {}.", std::strerror(errno));
        return nullptr;
    }
    pid_t process = 0;
    const int failure = Spawn(CommandLine(dataFolder), lines[1], process);
    close(lines[1]);
    const std::string line = failure == 0 ? ReadLine(lines[0]) : "";
    close(lines[0]);
    if (failure != 0) {
        problem =
            fmt::format("The local server {} cannot start: {}.", CommandLine(dataFolder)[0], std::strerror(failure));
        return nullptr;
    }
    const std::string url = line.substr(std::min(line.find("http://"), line.size()));
    std::unique_ptr<LocalServerProcess> server(new LocalServerProcess(process, dataFolder, url));
    if (!url.empty()) return server;
    problem = "The local server did not start; its own message stands above.";
    return nullptr;
}

LocalServerProcess::LocalServerProcess(pid_t process, std::string dataFolder, std::string url)
    : dataFolder(std::move(dataFolder)), url_(std::move(url)), process(process) {
    if (!url_.empty()) watcher = std::thread(&LocalServerProcess::Watch, this);
}

LocalServerProcess::~LocalServerProcess() {
    {
        const std::lock_guard lock(mutex);
        isEnding = true;
        if (process > 0) kill(process, SIGTERM);
    }
    ending.notify_all();
    if (watcher.joinable()) watcher.join();
    if (process > 0) waitpid(process, nullptr, 0);
}

void LocalServerProcess::Watch() {
    constexpr auto pauseBetweenStarts = std::chrono::seconds(1);
    const std::string port = url_.substr(url_.rfind(':') + 1);
    while (true) {
        WaitForEnd();
        std::unique_lock lock(mutex);
        if (ending.wait_for(lock, pauseBetweenStarts, [this] { return isEnding; })) return;
        const int silence = open("/dev/null", O_WRONLY | O_CLOEXEC);
        std::vector<std::string> words = CommandLine(dataFolder);
        words.insert(words.end(), {"--port", port});
        if (Spawn(std::move(words), silence, process) != 0) process = 0;
        close(silence);
    }
}

/// Waits for the process to end. Reaps it under the lock: otherwise `kill` could hit a new process with the same id.
void LocalServerProcess::WaitForEnd() {
    if (process == 0) return;
    siginfo_t end;
    while (waitid(P_PID, id_t(process), &end, WEXITED | WNOWAIT) != 0 && errno == EINTR) continue;
    const std::lock_guard lock(mutex);
    waitpid(process, nullptr, 0);
    process = 0;
}

}  // namespace harvale
