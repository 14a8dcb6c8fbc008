#include "engine/platform/DesktopBrowser.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <thread>

#include "engine/base/Log.h"
#include "engine/net/Url.h"

namespace harvale {
namespace {

/// Addresses come from servers and notices. Other kinds would open files or start programs.
bool MayOpen(const std::string& address) {
    if (address.starts_with("mailto:"))
        return std::all_of(address.begin(), address.end(), [](char letter) { return letter > ' ' && letter < 127; });
    const std::optional<Url> url = Url::Parse(address);
    return url && (url->scheme == "https" || url->scheme == "http");
}

/// Starts a program without a shell. It outlives the game, so it gets none of its files and sockets, and no key that
/// ends the game ends it.
int Start(const std::string& program, const std::string& argument, pid_t& child) {
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    for (const int standardFile : {STDIN_FILENO, STDOUT_FILENO, STDERR_FILENO})
        posix_spawn_file_actions_addopen(&files, standardFile, "/dev/null", O_RDWR, 0);
    posix_spawn_file_actions_addclosefrom_np(&files, STDERR_FILENO + 1);
    posix_spawnattr_t attributes;
    posix_spawnattr_init(&attributes);
    posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETSID);

    char* words[] = {const_cast<char*>(program.c_str()), const_cast<char*>(argument.c_str()), nullptr};
    const int error = posix_spawnp(&child, program.c_str(), &files, &attributes, words, environ);
    posix_spawnattr_destroy(&attributes);
    posix_spawn_file_actions_destroy(&files);
    return error;
}

class OutsidePage final : public InsidePage {
public:
    explicit OutsidePage(Browser& browser) : browser(browser) {}
    bool Load(const std::string& address) override { return browser.OpenOutside(address); }

private:
    Browser& browser;
};

}  // namespace

std::unique_ptr<InsidePage> DesktopBrowser::OpenInside(const Rect&) {
    return std::make_unique<OutsidePage>(*this);
}

bool DesktopBrowser::OpenOutside(const std::string& address) {
    // The address itself stays out of the log: it may carry the player's session.
    if (!MayOpen(address)) {
        Log::Warning("An address was not opened: it is no web page and no mail");
        return false;
    }
    pid_t child = 0;
    if (const int error = Start(opener, address, child)) {
        Log::Warning("No page can be opened: {}: {}", opener, std::generic_category().message(error));
        return false;
    }
    std::thread([child] { waitpid(child, nullptr, 0); }).detach();
    return true;
}

}  // namespace harvale
