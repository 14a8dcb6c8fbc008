#include "engine/platform/PageProgram.h"

#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>

#include "engine/base/Log.h"
#include "engine/platform/StartProgram.h"

namespace harvale {

std::unique_ptr<PageProgram> PageProgram::Start(const std::string& program, uint64_t gameWindow) {
    int ends[2];
    if (access(program.c_str(), X_OK) != 0 || socketpair(AF_UNIX, SOCK_SEQPACKET | SOCK_CLOEXEC, 0, ends) != 0) {
        Log::Warning("No page can be shown inside the game: {}: {}", program, std::generic_category().message(errno));
        return nullptr;
    }
    std::unique_ptr<PageProgram> started(new PageProgram(ends[0]));
    const int error = StartProgram({program, std::to_string(gameWindow)}, ends[1]);
    close(ends[1]);
    return error == 0 ? std::move(started) : nullptr;
}

PageProgram::~PageProgram() {
    close(line);
}

/// Never waits: when the program no longer reads, it counts as ended.
void PageProgram::Send(const std::string& word, const std::string& rest) {
    const std::string message = word + " " + rest;
    hasEnded = hasEnded || send(line, message.data(), message.size(), MSG_NOSIGNAL | MSG_DONTWAIT) < 0;
}

std::optional<PageProgram::Message> PageProgram::Receive() {
    constexpr size_t longestMessage = 65536;
    if (hasEnded) return std::nullopt;
    char message[longestMessage];
    const ssize_t size = recv(line, message, longestMessage, MSG_DONTWAIT);
    // The socket of a killed program may also return an error instead of 0.
    hasEnded = size == 0 || (size < 0 && errno != EAGAIN && errno != EINTR);
    if (size <= 0) return std::nullopt;
    const std::string_view text(message, size_t(size));
    const size_t end = std::min(text.find(' '), text.size());
    return Message{std::string(text.substr(0, end)), std::string(text.substr(std::min(end + 1, text.size())))};
}

}  // namespace harvale
