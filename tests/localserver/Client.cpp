#include "localserver/Client.h"

#include <boost/asio/connect.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/beast/core/buffers_to_string.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/http.hpp>
#include <boost/beast/websocket.hpp>

namespace localserver {
namespace {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = beast::http;
using asio::ip::tcp;

tcp::endpoint EndpointOf(const std::string& url) {
    const size_t colon = url.rfind(':');
    return {asio::ip::address_v4::loopback(), uint16_t(std::stoi(url.substr(colon + 1)))};
}

}  // namespace

Answer Client::Send(const std::string& verb, const std::string& path, const std::string& body) const {
    asio::io_context context;
    tcp::socket socket(context);
    socket.connect(EndpointOf(url_));
    http::request<http::string_body> request(http::string_to_verb(verb), "/" + path, 11);
    request.set(http::field::host, host);
    request.set(http::field::connection, "close");
    if (!site.empty()) request.set("Sec-Fetch-Site", site);
    if (!origin.empty()) request.set("Origin", origin);
    if (!token_.empty()) request.set(http::field::authorization, "Bearer " + token_);
    const bool isJson = body.starts_with('{') || body.starts_with('[');
    if (!body.empty())
        request.set(http::field::content_type, isJson ? "application/json" : "application/x-www-form-urlencoded");
    request.body() = body;
    request.prepare_payload();
    boost::system::error_code error;
    http::write(socket, request, error);
    beast::flat_buffer buffer;
    http::response<http::string_body> response;
    http::read(socket, buffer, response, error);
    if (error) return {};
    return {int(response.result_int()), response.body(), Json::Parse(response.body()).value_or(Json())};
}

struct SilentConnection::Connection {
    asio::io_context context;
    tcp::socket socket{context};
};

SilentConnection::SilentConnection(const std::string& url) : connection_(std::make_unique<Connection>()) {
    connection_->socket.connect(EndpointOf(url));
}

SilentConnection::~SilentConnection() = default;

void SilentConnection::WaitForEnd() {
    char letter = 0;
    boost::system::error_code end;
    connection_->socket.read_some(asio::buffer(&letter, 1), end);
}

struct StreamReader::Connection {
    asio::io_context context;
    beast::websocket::stream<tcp::socket> socket{context};
};

StreamReader::StreamReader(const LocalServer& server, const std::string& path)
    : connection_(std::make_unique<Connection>()) {
    connection_->socket.next_layer().connect(EndpointOf(server.Url()));
    connection_->socket.handshake("127.0.0.1", "/" + path);
}

StreamReader::~StreamReader() = default;

Json StreamReader::Next() {
    beast::flat_buffer buffer;
    connection_->socket.read(buffer);
    return Json::Parse(beast::buffers_to_string(buffer.data())).value_or(Json());
}

}  // namespace localserver
