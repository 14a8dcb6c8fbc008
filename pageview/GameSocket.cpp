#include "pageview/GameSocket.h"

#include <glib-unix.h>
#include <gtk/gtk.h>
#include <sys/socket.h>

#include <utility>

namespace pageview {
namespace {

constexpr size_t longestMessage = 65536;  // the game's limit, too; no useful address is longer

}  // namespace

void GameSocket::Send(const std::string& word, const std::string& rest) const {
    const std::string message = word + " " + rest;
    if (message.size() <= longestMessage) send(socket_, message.data(), message.size(), MSG_NOSIGNAL | MSG_DONTWAIT);
}

void GameSocket::Listen(std::function<void(const std::string&, const std::string&)> onMessage) {
    onMessage_ = std::move(onMessage);
    const auto read = [](int, GIOCondition, void* line) -> gboolean {
        if (static_cast<GameSocket*>(line)->Read()) return G_SOURCE_CONTINUE;
        gtk_main_quit();
        return G_SOURCE_REMOVE;
    };
    g_unix_fd_add(socket_, GIOCondition(G_IO_IN | G_IO_HUP | G_IO_ERR), read, this);
}

/// Reads one message and handles it. False when the game has closed the socket.
bool GameSocket::Read() const {
    std::string message(longestMessage, '\0');
    const ssize_t size = recv(socket_, message.data(), message.size(), 0);
    if (size <= 0) return false;
    message.resize(size_t(size));
    const size_t end = std::min(message.find(' '), message.size());
    onMessage_(message.substr(0, end), message.substr(std::min(end + 1, message.size())));
    return true;
}

}  // namespace pageview
