#include "localserver/web/HttpServer.h"

#include <sys/socket.h>

#include <algorithm>
#include <atomic>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/write.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/http.hpp>
#include <boost/beast/websocket.hpp>
#include <deque>
#include <stdexcept>

namespace localserver {
namespace {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = beast::http;
using asio::ip::tcp;
using Error = boost::system::error_code;
using RawRequest = http::request<http::string_body>;

constexpr uint64_t kLargestBody = 8 << 20;

HttpRequest Translate(const RawRequest& raw) {
    HttpRequest request;
    request.verb = std::string(raw.method_string());
    const std::string target(raw.target());
    const size_t question = std::min(target.find('?'), target.size());
    request.path = target.substr(target.starts_with('/') ? 1 : 0, question - (target.starts_with('/') ? 1 : 0));
    if (question < target.size()) request.query = target.substr(question + 1);
    for (const auto& field : raw) {
        request.headers.emplace_back(std::string(field.name_string()), std::string(field.value()));
    }
    request.body = raw.body();
    return request;
}

/// Half a reply, so that no HTTP client takes the broken connection for an idle one and quietly asks again.
void SendHalf(tcp::socket& socket) {
    Error ignored;
    asio::write(socket, asio::buffer(std::string_view("HTTP/1.1 200 OK\r\nContent-Length: 1000\r\n\r\n{")), ignored);
}

bool SendReply(tcp::socket& socket, const HttpReply& reply, const RawRequest& request) {
    http::response<http::string_body> raw(http::status(reply.status), request.version());
    raw.set(http::field::content_type, reply.contentType);
    raw.set(http::field::cache_control, "no-store");
    raw.keep_alive(request.keep_alive());
    raw.body() = reply.body;
    raw.prepare_payload();
    if (reply.status == 204) raw.erase(http::field::content_length);
    Error error;
    http::write(socket, raw, error);
    return !error && raw.keep_alive();
}

/// Runs on the connection's own thread; other threads hand their texts over.
class WebSocketStream : public Stream, public std::enable_shared_from_this<WebSocketStream> {
public:
    WebSocketStream(asio::io_context& context, tcp::socket socket) : context_(context), socket_(std::move(socket)) {}

    bool Accept(const RawRequest& request) {
        Error error;
        socket_.accept(request, error);
        return !error;
    }

    void Send(std::string text) override {
        asio::post(context_, [self = shared_from_this(), text = std::move(text)]() mutable {
            self->waiting_.push_back(std::move(text));
            if (self->waiting_.size() == 1) self->WriteNext();
        });
    }

    void Read() {
        socket_.async_read(incoming_, [self = shared_from_this()](Error error, size_t) {
            if (error) return self->context_.stop();
            self->incoming_.clear();
            self->Read();
        });
    }

private:
    void WriteNext() {
        socket_.text(true);
        socket_.async_write(asio::buffer(waiting_.front()), [self = shared_from_this()](Error error, size_t) {
            if (error) return self->context_.stop();
            self->waiting_.pop_front();
            if (!self->waiting_.empty()) self->WriteNext();
        });
    }

    asio::io_context& context_;
    beast::websocket::stream<tcp::socket> socket_;
    beast::flat_buffer incoming_;
    std::deque<std::string> waiting_;
};

}  // namespace

struct HttpServer::Listener {
    asio::io_context context;
    tcp::acceptor acceptor{context};
};

struct HttpServer::Connection {
    asio::io_context context{1};  ///< runs only once the connection has become a WebSocket
    tcp::socket socket{context};
    RawRequest request;  ///< the one being answered
    std::shared_ptr<WebSocketStream> stream;
    int descriptor = -1;  ///< -1 once a WebSocket owns the socket, which may close it at any time
    std::atomic<bool> isFinished{false};
    std::thread thread;

    /// Wakes the connection's thread, wherever it waits.
    void BreakOff() {
        if (descriptor >= 0) ::shutdown(descriptor, SHUT_RDWR);
        context.stop();
    }
};

bool IsSameWord(std::string_view a, std::string_view b) {
    return std::equal(a.begin(), a.end(), b.begin(), b.end(),
                      [](char x, char y) { return std::toupper(uint8_t(x)) == std::toupper(uint8_t(y)); });
}

std::string_view HttpRequest::Header(std::string_view name) const {
    for (const auto& [key, value] : headers) {
        if (IsSameWord(key, name)) return value;
    }
    return {};
}

HttpServer::HttpServer(uint16_t port, Callbacks callbacks)
    : callbacks_(std::move(callbacks)), listener_(std::make_unique<Listener>()) {
    const tcp::endpoint address(asio::ip::address_v4::loopback(), port);
    tcp::acceptor& acceptor = listener_->acceptor;
    Error error;
    acceptor.open(address.protocol());
    acceptor.set_option(tcp::acceptor::reuse_address(true));
    acceptor.bind(address, error);
    if (!error) acceptor.listen(asio::socket_base::max_listen_connections, error);
    if (error) throw std::runtime_error("Can't listen on port " + std::to_string(port) + ": " + error.message());
    port_ = acceptor.local_endpoint().port();
    acceptor_ = std::thread([this] { Accept(); });
}

HttpServer::~HttpServer() {
    {
        const std::lock_guard lock(mutex_);
        isStopping_ = true;
        for (const auto& connection : connections_) connection->BreakOff();
    }
    ::shutdown(listener_->acceptor.native_handle(), SHUT_RDWR);
    acceptor_.join();
    for (const auto& connection : connections_) connection->thread.join();
}

void HttpServer::Accept() {
    while (true) {
        auto connection = std::make_unique<Connection>();
        Error error;
        listener_->acceptor.accept(connection->socket, error);
        const std::lock_guard lock(mutex_);
        if (isStopping_) return;
        ForgetFinished();  // also after an error: it gives back the sockets that a full process lacks
        if (error) continue;
        connection->descriptor = connection->socket.native_handle();
        connection->thread = std::thread([this, raw = connection.get()] {
            Serve(*raw);
            Error ignored;
            raw->socket.shutdown(tcp::socket::shutdown_both, ignored);
            raw->isFinished = true;
        });
        connections_.push_back(std::move(connection));
    }
}

void HttpServer::ForgetFinished() {
    connections_.remove_if([](const std::unique_ptr<Connection>& connection) {
        if (!connection->isFinished) return false;
        connection->thread.join();
        return true;
    });
}

void HttpServer::Serve(Connection& connection) {
    Error error;
    connection.socket.set_option(tcp::no_delay(true), error);
    beast::flat_buffer buffer;
    while (true) {
        http::request_parser<http::string_body> parser;
        parser.body_limit(kLargestBody);
        http::read(connection.socket, buffer, parser, error);
        if (error) return;
        connection.request = parser.release();
        const HttpRequest request = Translate(connection.request);
        if (beast::websocket::is_upgrade(connection.request) && callbacks_.admits(request)) {
            return ServeStream(connection, request);
        }
        const HttpReply reply = callbacks_.answer(request);
        if (reply.isCutOff) return SendHalf(connection.socket);
        if (!SendReply(connection.socket, reply, connection.request)) return;
    }
}

void HttpServer::ServeStream(Connection& connection, const HttpRequest& request) {
    {
        const std::lock_guard lock(mutex_);
        connection.descriptor = -1;
    }
    connection.stream = std::make_shared<WebSocketStream>(connection.context, std::move(connection.socket));
    if (!connection.stream->Accept(connection.request)) return;
    connection.stream->Read();
    callbacks_.opened(request, connection.stream);
    connection.context.run();
    callbacks_.closed(connection.stream);
}

}  // namespace localserver
