#include "engine/net/WebSocket.h"

#include <curl/curl.h>
#include <fcntl.h>

#include <atomic>
#include <boost/asio/as_tuple.hpp>
#include <boost/asio/awaitable.hpp>
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/core/buffers_to_string.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/core/tcp_stream.hpp>
#include <boost/beast/websocket.hpp>
#include <boost/beast/websocket/ssl.hpp>
#include <cstdlib>
#include <deque>
#include <initializer_list>
#include <mutex>
#include <optional>
#include <thread>
#include <utility>

#include "engine/base/CatchAndLog.h"
#include "engine/net/Url.h"

namespace harvale {
namespace {

namespace asio = boost::asio;
namespace beast = boost::beast;
using asio::use_awaitable;
using asio::ip::tcp;
using std::chrono::seconds;

constexpr seconds connectLimit{30};
/// A connection is given up when nothing arrives for this long, not even the answer to a ping.
constexpr seconds silenceLimit{60};

/// A WebSocket connection, over plain TCP or TLS.
class Transport {
public:
    virtual ~Transport() = default;
    virtual asio::awaitable<void> Open(Url url) = 0;
    virtual asio::awaitable<std::string> Read() = 0;
    virtual asio::awaitable<void> Write(std::string text) = 0;
    virtual asio::awaitable<void> Close() = 0;
    virtual void Drop() = 0;
};

void CheckCertificate(asio::ssl::stream<beast::tcp_stream>& stream, const std::string& host) {
    stream.set_verify_mode(asio::ssl::verify_peer);
    stream.set_verify_callback(asio::ssl::host_name_verification(host));
    SSL_set_tlsext_host_name(stream.native_handle(), host.c_str());
}

template <class Stream>
class TransportOver : public Transport {
public:
    template <class... Args>
    explicit TransportOver(Args&&... args) : socket(std::forward<Args>(args)...) {}

    asio::awaitable<void> Open(Url url) override {
        beast::tcp_stream& wire = beast::get_lowest_layer(socket);
        wire.expires_after(connectLimit);
        if constexpr (isEncrypted) {
            CheckCertificate(socket.next_layer(), url.host);
            co_await socket.next_layer().async_handshake(asio::ssl::stream_base::client, use_awaitable);
        }
        wire.expires_never();
        socket.set_option(beast::websocket::stream_base::timeout{connectLimit, silenceLimit, true});
        co_await socket.async_handshake(url.HostWithPort(), url.target, use_awaitable);
    }

    asio::awaitable<std::string> Read() override {
        beast::flat_buffer buffer;
        co_await socket.async_read(buffer, use_awaitable);
        co_return beast::buffers_to_string(buffer.data());
    }

    asio::awaitable<void> Write(std::string text) override {
        co_await socket.async_write(asio::buffer(text), use_awaitable);
    }

    asio::awaitable<void> Close() override {
        co_await socket.async_close(beast::websocket::close_code::normal, use_awaitable);
    }

    void Drop() override { beast::get_lowest_layer(socket).close(); }

private:
    static constexpr bool isEncrypted = !std::is_same_v<Stream, beast::tcp_stream>;
    beast::websocket::stream<Stream> socket;
};

struct CloseTransfer {
    void operator()(CURL* transfer) const { curl_easy_cleanup(transfer); }
};

/// The proxy that libcurl uses for requests to the same server.
std::string ProxyFor(const Url& url) {
    if (url.IsLoopback()) return "";
    const std::initializer_list<const char*> secure{"https_proxy", "HTTPS_PROXY", "all_proxy", "ALL_PROXY"},
        plain{"http_proxy", "all_proxy", "ALL_PROXY"};
    for (const char* name : url.IsSecure() ? secure : plain) {
        const char* proxy = std::getenv(name);
        if (proxy && *proxy) return proxy;
    }
    return "";
}

/// Opens the TCP connection with libcurl, as for HTTP requests: to any of the host's addresses, and through the proxy
/// if one is set. Opening blocks for up to 30 s, so it runs on a detached thread, which keeps the io_context alive but
/// not this object.
class Connector : public std::enable_shared_from_this<Connector> {
public:
    explicit Connector(asio::io_context& context)
        : done(context, asio::steady_timer::time_point::max()), reached(context) {}

    asio::awaitable<tcp::socket> ConnectAsync(std::shared_ptr<asio::io_context> context, Url url) {
        std::thread(&Connector::ConnectOnThread, std::move(context), weak_from_this(), std::move(url)).detach();
        co_await done.async_wait(asio::as_tuple(use_awaitable));
        if (!reached.is_open()) throw boost::system::system_error(asio::error::host_unreachable);
        co_return std::move(reached);
    }

    void Cancel() { done.cancel(); }

private:
    static void ConnectOnThread(std::shared_ptr<asio::io_context> context, std::weak_ptr<Connector> asker, Url url) {
        tcp::socket socket(*context);
        boost::system::error_code ignored;  // on failure the socket stays closed
        if (const int wire = Connect(url); wire >= 0) socket.assign(tcp::v4(), wire, ignored);
        asio::post(*context, [asker, socket = std::move(socket)]() mutable {
            const std::shared_ptr<Connector> connector = asker.lock();
            if (!connector) return;
            connector->reached = std::move(socket);
            connector->done.cancel();
        });
    }

    /// Connects without sending the server anything. Returns the socket, or -1 on failure.
    static int Connect(const Url& url) {
        const std::unique_ptr<CURL, CloseTransfer> transfer(curl_easy_init());
        const Url wire{.scheme = "http", .host = url.host, .port = url.port};
        curl_easy_setopt(transfer.get(), CURLOPT_URL, ("http://" + wire.HostWithPort()).c_str());
        curl_easy_setopt(transfer.get(), CURLOPT_PROXY, ProxyFor(url).c_str());
        curl_easy_setopt(transfer.get(), CURLOPT_HTTPPROXYTUNNEL, 1L);
        curl_easy_setopt(transfer.get(), CURLOPT_CONNECT_ONLY, 1L);
        curl_easy_setopt(transfer.get(), CURLOPT_CONNECTTIMEOUT, long(connectLimit.count()));
        curl_easy_setopt(transfer.get(), CURLOPT_NOSIGNAL, 1L);
        curl_socket_t socket = CURL_SOCKET_BAD;
        if (curl_easy_perform(transfer.get()) != CURLE_OK) return -1;
        curl_easy_getinfo(transfer.get(), CURLINFO_ACTIVESOCKET, &socket);
        return fcntl(socket, F_DUPFD_CLOEXEC, 0);  // libcurl closes the original with the transfer
    }

    asio::steady_timer done;  ///< used as an event: cancelling it resumes `ConnectAsync`
    tcp::socket reached;
};

struct SocketEvent {
    enum class Kind { Open, Text, Error, Close };
    Kind kind;
    std::string text;
};

}  // namespace

/// Runs the connection on a thread of its own, and queues what happens there for the main thread.
class WebSocket::Connection {
public:
    Connection(const std::string& address, Handlers handlers, std::string certificatesFile)
        : handlers(std::move(handlers)), certificatesFile(std::move(certificatesFile)) {
        asio::co_spawn(*context, Run(address), asio::detached);
        thread = std::thread([this] { context->run(); });
    }

    /// Ends the thread. The object itself lives on, since one of its handlers may be running.
    void Abandon() {
        isAbandoned = true;
        asio::post(*context, [this] { Drop(); });
        thread.join();
    }

    void Send(std::string text) {
        asio::post(*context, [this, text = std::move(text)]() mutable {
            if (!isOpen || isClosing) return;
            unsent.push_back(std::move(text));
            StartWriting();
        });
    }

    void Close() {
        asio::post(*context, [this] {
            if (std::exchange(isClosing, true)) return;
            if (!isOpen) return Drop();
            StartWriting();
        });
    }

    void HandOver(int mostEvents) {
        for (; mostEvents > 0 && !isAbandoned; mostEvents--) {
            const std::optional<SocketEvent> event = TakeOldest();
            if (!event) return;
            CatchAndLog("A socket's handler", [&] { Call(*event); });
        }
    }

private:
    // --- On the wire's thread ---

    asio::awaitable<void> Run(std::string address) {
        try {
            co_await Connect(address);
            isOpen = true;
            Report(SocketEvent::Kind::Open);
            for (;;) {
                std::string text = co_await transport->Read();
                Report(SocketEvent::Kind::Text, std::move(text));
            }
        } catch (const boost::system::system_error& failure) {
            const bool isExpected = isClosing || failure.code() == beast::websocket::error::closed;
            if (!isExpected) Report(SocketEvent::Kind::Error, failure.code().message());
        }
        isOpen = false;
        // Destroys the socket: its idle timer would keep the io_context running.
        transport.reset();
        Report(SocketEvent::Kind::Close);
    }

    asio::awaitable<void> Connect(std::string address) {
        const std::optional<Url> url = Url::Parse(address);
        if (!url || (url->scheme != "ws" && url->scheme != "wss"))
            throw boost::system::system_error(asio::error::invalid_argument);
        tcp::socket wire = co_await connector->ConnectAsync(context, *url);
        if (isAbandoned || isClosing) throw boost::system::system_error(asio::error::operation_aborted);
        transport = MakeTransport(std::move(wire), url->IsSecure());
        co_await transport->Open(*url);
    }

    std::unique_ptr<Transport> MakeTransport(tcp::socket wire, bool isSecure) {
        if (!isSecure) return std::make_unique<TransportOver<beast::tcp_stream>>(std::move(wire));
        encryption.emplace(asio::ssl::context::tls_client);
        if (certificatesFile.empty()) {
            encryption->set_default_verify_paths();
        } else {
            encryption->load_verify_file(certificatesFile);
        }
        return std::make_unique<TransportOver<asio::ssl::stream<beast::tcp_stream>>>(std::move(wire), *encryption);
    }

    /// Starts sending unless that is under way: the socket takes only one text at a time.
    void StartWriting() {
        if (std::exchange(isWriting, true)) return;
        asio::co_spawn(*context, WriteUnsent(), asio::detached);
    }

    asio::awaitable<void> WriteUnsent() {
        try {
            while (isOpen && !unsent.empty()) {
                std::string text = std::move(unsent.front());
                unsent.pop_front();
                co_await transport->Write(std::move(text));
            }
            if (isOpen && isClosing) co_await transport->Close();
        } catch (const boost::system::system_error&) {
            // The pending read fails for the same reason, and reports it.
        }
        isWriting = false;
    }

    void Drop() {
        connector->Cancel();
        if (transport) transport->Drop();
    }

    void Report(SocketEvent::Kind kind, std::string text = {}) {
        const std::lock_guard lock(mutex);
        events.push_back({kind, std::move(text)});
    }

    // --- On the main thread ---

    std::optional<SocketEvent> TakeOldest() {
        const std::lock_guard lock(mutex);
        if (events.empty()) return {};
        SocketEvent oldest = std::move(events.front());
        events.pop_front();
        return oldest;
    }

    void Call(const SocketEvent& event) const {
        switch (event.kind) {
            case SocketEvent::Kind::Open:
                return handlers.onOpen ? handlers.onOpen() : void();
            case SocketEvent::Kind::Text:
                return handlers.onText ? handlers.onText(event.text) : void();
            case SocketEvent::Kind::Error:
                return handlers.onError ? handlers.onError(event.text) : void();
            case SocketEvent::Kind::Close:
                return handlers.onClose ? handlers.onClose() : void();
        }
    }

    const Handlers handlers;
    const std::string certificatesFile;
    std::shared_ptr<asio::io_context> context = std::make_shared<asio::io_context>(1);
    std::shared_ptr<Connector> connector = std::make_shared<Connector>(*context);
    std::optional<asio::ssl::context> encryption;
    std::unique_ptr<Transport> transport;
    std::deque<std::string> unsent;
    bool isOpen = false;
    bool isWriting = false;
    bool isClosing = false;
    std::atomic<bool> isAbandoned = false;

    std::mutex mutex;  ///< guards the queue
    std::deque<SocketEvent> events;

    std::thread thread;
};

WebSocket::WebSocket(const std::string& address, Handlers handlers, std::string certificatesFile)
    : connection(std::make_shared<Connection>(address, std::move(handlers), std::move(certificatesFile))) {}

WebSocket::~WebSocket() {
    connection->Abandon();
}

void WebSocket::Send(std::string text) {
    connection->Send(std::move(text));
}

void WebSocket::Close() {
    connection->Close();
}

void WebSocket::Poll(int mostEvents) {
    // Keeps the connection alive: a handler may destroy this socket.
    const std::shared_ptr<Connection> kept = connection;
    kept->HandOver(mostEvents);
}

}  // namespace harvale
