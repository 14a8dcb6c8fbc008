// Every port of `core/ports` is answered by a feature in the running game.

#include "core/ports/Port.h"

#include <gmock/gmock.h>

#include "host/TestHost.h"

namespace harvale {
namespace {

TEST(Ports, AreAnsweredInTheRunningGame) {
    TestHost host{{.hasSession = true}};
    host.UntilScene("GameScene");
    host.Advance(3s);
    EXPECT_THAT(PortBase::Unanswered(), testing::ElementsAre("toggleFullScreen")) << "a test has no window";
}

}  // namespace
}  // namespace harvale
