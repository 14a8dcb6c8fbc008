// Shows web pages inside the game's window. The game starts it with a socket as standard input and the id of its own
// X11 window as the only argument. Nothing else comes in and nothing stays: the player's session stands in no argument,
// environment, file or log.
//
//   from the game                                      to the game
//   own https://farm.example    an own site            ready
//   session SCRIPT              runs first on those    started 1 ADDRESS    1: it can go back
//   frame 24 80 1200 600        x, y, width, height    back                 the player pressed Escape or Back
//   load ADDRESS                                       closed               the page wants to go
//   back                                               outside ADDRESS      a mail or a download
//   run SCRIPT                                         refused, failed, crashed

#include <fcntl.h>
#include <gtk/gtk.h>
#include <sys/resource.h>
#include <unistd.h>

#include <cstdlib>

#include "pageview/GameLine.h"
#include "pageview/PageView.h"

namespace {

/// The library's own processes would inherit standard input, and keep the line open when this program has ended.
int TakeLine() {
    const int line = fcntl(STDIN_FILENO, F_DUPFD_CLOEXEC, STDERR_FILENO + 1);
    const int nothing = open("/dev/null", O_RDWR | O_CLOEXEC);
    dup2(nothing, STDIN_FILENO);
    return line;
}

/// Some containers allow no sandbox. The library would then end this program with the first page, or in a few of them
/// go on without one.
bool HasSandbox() {
    const char* const words[] = {"bwrap", "--unshare-pid", "--ro-bind", "/",    "/",    "--proc",
                                 "/proc", "--dev",         "/dev",      "true", nullptr};
    int status = 1;
    const auto flags = GSpawnFlags(G_SPAWN_SEARCH_PATH | G_SPAWN_STDOUT_TO_DEV_NULL | G_SPAWN_STDERR_TO_DEV_NULL);
    return g_spawn_sync(nullptr, const_cast<char**>(words), nullptr, flags, nullptr, nullptr, nullptr, nullptr, &status,
                        nullptr) &&
           status == 0;
}

}  // namespace

int main(int count, char** words) {
    const rlimit none{0, 0};
    setrlimit(RLIMIT_CORE, &none);  // the picture of a crashed page would hold the session
    pageview::GameLine game(TakeLine());
    gdk_set_allowed_backends("x11");
    if (count < 2 || !HasSandbox() || !gtk_init_check(nullptr, nullptr)) return EXIT_FAILURE;

    pageview::PageView view(game, std::strtoul(words[1], nullptr, 0));
    game.Listen([&view](const std::string& word, const std::string& rest) { view.Do(word, rest); });
    gtk_main();
    std::_Exit(EXIT_SUCCESS);  // the window must not outlive the page by the time that tidying up takes
}
