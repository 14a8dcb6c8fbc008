// What the lower folders ask of features above them, and nobody answers yet. A feature that plugs itself in takes its
// lines out of this list; at the end it is empty.

#include "core/ports/Port.h"

#include <gmock/gmock.h>

#include "host/TestHost.h"

namespace harvale {
namespace {

TEST(Ports, WaitForTheFeaturesThatAreNotThereYet) {
    TestHost host{{.hasSession = true}};
    host.UntilScene("GameScene");
    host.Advance(3s);
    EXPECT_THAT(PortBase::Unanswered(), testing::UnorderedElementsAre("x"));
}

}  // namespace
}  // namespace harvale
