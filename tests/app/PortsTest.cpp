// What the lower folders ask of features above them, and nobody answers yet. A feature that plugs itself in takes its
// names out of this list. At its end only the full screen stays: a test has no window.

#include "core/ports/Port.h"

#include <gmock/gmock.h>

#include "host/TestHost.h"

namespace harvale {
namespace {

TEST(Ports, WaitForTheFeaturesThatAreNotThereYet) {
    TestHost host{{.hasSession = true}};
    host.UntilScene("GameScene");
    host.Advance(3s);
    // One on each line: several features change the list at a time.
    // clang-format off
    const std::vector<std::string_view> unanswered{
        "toggleFullScreen",
    };
    // clang-format on
    EXPECT_THAT(PortBase::Unanswered(), testing::UnorderedElementsAreArray(unanswered));
}

}  // namespace
}  // namespace harvale
