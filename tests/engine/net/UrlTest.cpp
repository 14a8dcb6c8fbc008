#include "engine/net/Url.h"

#include <gtest/gtest.h>

namespace harvale {
namespace {

TEST(Url, TakesAddressesApart) {
    struct Case {
        const char* text;
        const char* host;
        int port;
        const char* target;
        bool isSecure;
        bool isLoopback;
    };
    const Case cases[] = {
        {"https://Farm.Example/a/b?c=d&e=%20", "farm.example", 443, "/a/b?c=d&e=%20", true, false},
        {"http://localhost:8080", "localhost", 8080, "/", false, true},
        {"ws://127.0.0.1/stream?token=a/b", "127.0.0.1", 80, "/stream?token=a/b", false, true},
        {"http://127.farm.example", "127.farm.example", 80, "/", false, false},
        {"wss://[::1]:9/x", "::1", 9, "/x", true, true},
    };
    for (const Case& expected : cases) {
        SCOPED_TRACE(expected.text);
        const std::optional<Url> url = Url::Parse(expected.text);
        ASSERT_TRUE(url);
        EXPECT_EQ(url->host, expected.host);
        EXPECT_EQ(url->port, expected.port);
        EXPECT_EQ(url->target, expected.target);
        EXPECT_EQ(url->IsSecure(), expected.isSecure);
        EXPECT_EQ(url->IsLoopback(), expected.isLoopback);
    }
}

TEST(Url, RefusesWhatIsNoAddress) {
    for (const char* text : {"", "farm.example/a", "https://", "https://a b/", "https://a/b c", "https://a/\r\nX: y"})
        EXPECT_FALSE(Url::Parse(text)) << text;
}

}  // namespace
}  // namespace harvale
