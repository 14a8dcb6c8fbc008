#pragma once
/// One connection to a server that pushes texts. A new connection is a new object.

#include <functional>
#include <memory>
#include <string>

namespace harvale {

/// Connects, encrypts and transfers on threads of its own. `Poll` calls the handlers on the main thread, in the order
/// in which things happened. A handler may destroy the socket, as a reconnect does.
class WebSocket {
public:
    struct Handlers {
        std::function<void()> onOpen;
        std::function<void(const std::string& text)> onText;
        /// There is no connection, the certificate was refused, or the connection broke. `onClose` follows.
        std::function<void(const std::string& error)> onError;
        /// Always the last call, however the connection has ended.
        std::function<void()> onClose;
    };

    /// Starts to connect to a "ws://" or "wss://" address. A wrong address ends like a server that can't be reached.
    /// `certificatesFile` (PEM) replaces the machine's list of trusted authorities.
    WebSocket(const std::string& address, Handlers handlers, std::string certificatesFile = {});
    /// Drops the connection without waiting for the server; no handler is called any more.
    ~WebSocket();

    /// Texts go out in order. What is sent before the connection is open, or after its end, is dropped.
    void Send(std::string text);
    /// Closes the connection once all texts are sent; `onClose` follows.
    void Close();

    /// Calls the handlers for what has happened. Stops after `mostEvents`, so that a flood of texts can't hold up the
    /// frame.
    void Poll(int mostEvents = 100);

private:
    class Connection;
    std::shared_ptr<Connection> connection;
};

}  // namespace harvale
