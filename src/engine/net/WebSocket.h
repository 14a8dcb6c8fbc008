#pragma once
/// One connection to a server that pushes texts. A new connection is a new object.

#include <functional>
#include <memory>
#include <string>

namespace harvale {

/// Connecting, encryption and the wire run on a thread of its own; the handlers are called by `Poll`, on the main
/// thread, in the order in which things happened. A handler may destroy the socket, as a reconnect does.
class WebSocket {
public:
    struct Handlers {
        std::function<void()> onOpen;
        std::function<void(const std::string& text)> onText;
        /// No connection, a refused certificate, a lost line. `onClose` follows.
        std::function<void(const std::string& error)> onError;
        /// The last call, whatever ended the connection.
        std::function<void()> onClose;
    };

    /// Starts to connect to a "ws://" or "wss://" address. A wrong one ends like a server that is not there.
    /// `certificatesFile` (PEM) replaces the machine's list of trusted authorities.
    WebSocket(const std::string& address, Handlers handlers, std::string certificatesFile = {});
    /// Drops the connection without waiting for the server; no handler is called any more.
    ~WebSocket();

    /// Texts go out in order. What is sent before the connection is open, or after its end, is dropped.
    void Send(std::string text);
    /// Ends the connection politely; `onClose` tells when it is over.
    void Close();

    /// Calls the handlers for what has happened, at most that many, so that a flood of texts cannot hold up the frame.
    void Poll(int mostEvents = 100);

private:
    class Connection;
    std::shared_ptr<Connection> connection;
};

}  // namespace harvale
