// A frame in which nothing begins takes no memory. The sanitizer counts; without it bench/FarmScene.cpp tells.

#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>

#include "host/TestHost.h"

namespace harvale {
namespace {

thread_local size_t allocations = 0;

/// Compares each frame with the one before, all that lies between them included.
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
    // Once a second a time that counts down shows a new number, and now and then prices arrive.
    EXPECT_GT(quiet->count, 570);
}

}  // namespace
}  // namespace harvale
#endif
