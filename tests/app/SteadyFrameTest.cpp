// Frames in which nothing new happens allocate no memory. The sanitizer counts the allocations; bench/FarmScene.cpp
// counts them in builds without it.

#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>

#include "host/TestHost.h"

namespace harvale {
namespace {

thread_local size_t allocations = 0;

/// Counts the frames that begin without any allocation since the frame before.
class QuietFrames : public Component {
    HARVALE_COMPONENT(QuietFrames)
public:
    int count = 0;

protected:
    void OnFrame() override { count += std::exchange(before, allocations) == allocations; }

private:
    size_t before = 0;
};
HARVALE_DEFINE_COMPONENT(QuietFrames, Component)

TEST(SteadyFrame, TakesNoMemoryOnAFullFarm) {
    const auto countAllocation = [](const volatile void*, size_t) { ++allocations; };
    ASSERT_TRUE(__sanitizer_install_malloc_and_free_hooks(countAllocation, [](const volatile void*) {}));
    TestHost host{{.hasSession = true, .farm = "full_farm"}};
    host.GoToFarm();
    host.Advance(6s);
    const Ref<QuietFrames> quiet = GameObject::Create("QuietFrames")->AddComponent<QuietFrames>();
    host.Frames(600);
    // The other frames may allocate: a countdown changes once a second, and new prices arrive now and then.
    EXPECT_GT(quiet->count, 570);
}

}  // namespace
}  // namespace harvale
#endif
