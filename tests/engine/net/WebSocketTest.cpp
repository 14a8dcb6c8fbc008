#include "engine/net/WebSocket.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/read_until.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/websocket.hpp>
#include <boost/beast/websocket/ssl.hpp>
#include <chrono>
#include <future>
#include <thread>

#include "TestCertificate.h"

namespace harvale {
namespace {

namespace asio = boost::asio;
namespace beast = boost::beast;
using asio::ip::tcp;
using testing::ElementsAre;
using PlainSocket = beast::websocket::stream<tcp::socket>;
using SecureSocket = beast::websocket::stream<asio::ssl::stream<tcp::socket>>;

/// Accepts one connection on a thread of its own, and runs `talk` with it.
class Server {
public:
    template <class Talk>
    explicit Server(Talk talk) : thread([this, talk] { Play(talk); }) {}
    ~Server() {
        // Connects to itself: if no client has come, the thread still waits for one.
        beast::error_code ignored;
        tcp::socket(context).connect(acceptor.local_endpoint(), ignored);
        thread.join();
    }

    std::string Address(const std::string& start) const {
        return start + ":" + std::to_string(acceptor.local_endpoint().port()) + "/stream?token=a";
    }

private:
    template <class Talk>
    void Play(Talk talk) {
        try {
            talk(acceptor.accept());
        } catch (const boost::system::system_error&) {
            // The client has closed or refused the connection.
        }
    }

    asio::io_context context;
    tcp::acceptor acceptor{context, {asio::ip::address_v4::loopback(), 0}};
    std::thread thread;
};

/// Records the events of a `WebSocket`, each as a line.
struct Diary {
    std::vector<std::string> lines;

    WebSocket::Handlers Handlers() {
        return {.onOpen = [this] { lines.push_back("open"); },
                .onText = [this](const std::string& text) { lines.push_back(text); },
                .onError = [this](const std::string& error) { lines.push_back(error.empty() ? "no reason" : "error"); },
                .onClose = [this] { lines.push_back("close"); }};
    }
    /// Polls until there are `count` lines, for at most 20 s.
    void Await(WebSocket& socket, size_t count) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
        while (lines.size() < count && std::chrono::steady_clock::now() < end) {
            socket.Poll();
            std::this_thread::yield();
        }
    }
};

void Say(auto& socket, const std::string& text) {
    socket.write(asio::buffer(text));
}

std::string Hear(auto& socket) {
    beast::flat_buffer buffer;
    socket.read(buffer);
    return beast::buffers_to_string(buffer.data());
}

TEST(WebSocket, TalksInOrder) {
    Server server([](tcp::socket wire) {
        PlainSocket socket(std::move(wire));
        socket.accept();
        Say(socket, "1");
        const std::string first = Hear(socket);
        Say(socket, first + Hear(socket));
        socket.close(beast::websocket::close_code::normal);
    });
    Diary diary;
    WebSocket socket(server.Address("ws://127.0.0.1"), diary.Handlers());
    diary.Await(socket, 2);
    socket.Send("a");
    socket.Send("b");
    diary.Await(socket, 4);
    EXPECT_THAT(diary.lines, ElementsAre("open", "1", "ab", "close"));
}

TEST(WebSocket, HandsOverALimitedNumberAtATime) {
    std::promise<void> received;
    Server server([&received](tcp::socket wire) {
        PlainSocket socket(std::move(wire));
        socket.accept();
        for (int i = 0; i < 3; i++) Say(socket, std::to_string(i));
        // The client's pong shows that it has received all messages before the ping.
        socket.control_callback([&received](beast::websocket::frame_type type, beast::string_view) {
            if (type == beast::websocket::frame_type::pong) received.set_value();
        });
        socket.ping({});
        Hear(socket);
    });
    Diary diary;
    WebSocket socket(server.Address("ws://127.0.0.1"), diary.Handlers());
    received.get_future().wait();
    socket.Poll(3);
    EXPECT_THAT(diary.lines, ElementsAre("open", "0", "1"));
    socket.Poll(3);
    EXPECT_THAT(diary.lines, ElementsAre("open", "0", "1", "2"));
    socket.Close();
    diary.Await(socket, 5);
    EXPECT_EQ(diary.lines.back(), "close");
}

TEST(WebSocket, ReportsAConnectionThatFails) {
    Server mute([](tcp::socket) {});
    for (const std::string& address : {std::string("ws://127.0.0.1:1/"), std::string("http://127.0.0.1/"),
                                       std::string("nonsense"), mute.Address("ws://127.0.0.1")}) {
        SCOPED_TRACE(address);
        Diary diary;
        WebSocket socket(address, diary.Handlers());
        diary.Await(socket, 2);
        EXPECT_THAT(diary.lines, ElementsAre("error", "close"));
    }
}

TEST(WebSocket, MayBeDestroyedByItsOwnHandler) {
    Server server([](tcp::socket wire) {
        PlainSocket socket(std::move(wire));
        socket.accept();
        Say(socket, "last");
        Say(socket, "too late");
        Hear(socket);
    });
    Diary diary;
    std::unique_ptr<WebSocket> socket;
    WebSocket::Handlers handlers = diary.Handlers();
    handlers.onText = [&](const std::string& text) {
        socket.reset();
        diary.lines.push_back(text);
    };
    socket = std::make_unique<WebSocket>(server.Address("ws://127.0.0.1"), handlers);
    while (socket) socket->Poll();
    EXPECT_THAT(diary.lines, ElementsAre("open", "last"));
}

void GreetSecurely(tcp::socket wire) {
    asio::ssl::context encryption(asio::ssl::context::tls_server);
    encryption.use_certificate_file(TestCertificate::Get().certificateFile, asio::ssl::context::pem);
    encryption.use_private_key_file(TestCertificate::Get().keyFile, asio::ssl::context::pem);
    SecureSocket socket(std::move(wire), encryption);
    socket.next_layer().handshake(asio::ssl::stream_base::server);
    socket.accept();
    Say(socket, "hello");
    Hear(socket);
}

TEST(WebSocket, ChecksCertificateAndHost) {
    const std::string& certificate = TestCertificate::Get().certificateFile;
    struct Case {
        const char* host;
        std::string trusted;
        std::vector<std::string> lines;
    };
    const Case cases[] = {
        {"wss://localhost", certificate, {"open", "hello"}},
        {"wss://localhost", "", {"error", "close"}},
        {"wss://127.0.0.1", certificate, {"error", "close"}},
    };
    for (const Case& expected : cases) {
        SCOPED_TRACE(expected.host + expected.trusted);
        Server server(GreetSecurely);
        Diary diary;
        WebSocket socket(server.Address(expected.host), diary.Handlers(), expected.trusted);
        diary.Await(socket, 2);
        EXPECT_EQ(diary.lines, expected.lines);
    }
}

TEST(WebSocket, GoesThroughTheProxyThatRequestsUse) {
    std::string asked;
    Server proxy([&asked](tcp::socket wire) {
        asio::read_until(wire, asio::dynamic_buffer(asked), "\r\n\r\n");
        asio::write(wire, asio::buffer(std::string("HTTP/1.1 200 OK\r\n\r\n")));
        GreetSecurely(std::move(wire));
    });
    setenv("HTTPS_PROXY", proxy.Address("http://127.0.0.1").c_str(), 1);
    Diary diary;
    WebSocket socket("wss://farm.example/stream", diary.Handlers(), TestCertificate::Get().certificateFile);
    diary.Await(socket, 2);
    EXPECT_THAT(diary.lines, ElementsAre("open", "hello"));
    EXPECT_THAT(asked, testing::StartsWith("CONNECT farm.example:443 "));

    // 0.0.0.0 reaches this machine, but isn't a loopback address: only NO_PROXY keeps the socket from using the proxy.
    Server server([](tcp::socket wire) { PlainSocket(std::move(wire)).accept(); });
    setenv("http_proxy", "http://127.0.0.1:1", 1);
    setenv("NO_PROXY", "0.0.0.0", 1);
    Diary direct;
    WebSocket near(server.Address("ws://0.0.0.0"), direct.Handlers());
    direct.Await(near, 1);
    EXPECT_EQ(direct.lines.front(), "open");
    for (const char* name : {"HTTPS_PROXY", "http_proxy", "NO_PROXY"}) unsetenv(name);
}

}  // namespace
}  // namespace harvale
