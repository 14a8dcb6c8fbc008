#include "core/Unread.h"

#include <gtest/gtest.h>

namespace harvale {
namespace {

TEST(Unread, IgnoresAQuickRowOfTapsInFramesOfAnyLength) {
    for (const double frame : {0.1, 0.5}) {
        SCOPED_TRACE(frame);
        Unread price;
        EXPECT_FALSE(price.IsNew());
        price.Appear();
        for (int tap = 0; tap < 4; ++tap) {
            for (int i = 0; i < 2; ++i) Clock::Get().Step(frame);
            EXPECT_TRUE(price.IsNew());
        }
        for (int i = 0; i < 5; ++i) Clock::Get().Step(frame);
        EXPECT_FALSE(price.IsNew());
    }
}

}  // namespace
}  // namespace harvale
