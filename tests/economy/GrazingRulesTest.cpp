#include "economy/barn/GrazingRules.h"

#include <gtest/gtest.h>

namespace harvale {
namespace {

TEST(GrazingRules, TellWhereAnimalsAreAndWhetherTheyMayGo) {
    constexpr int day = 24 * 60;
    constexpr GrazingDays days{.out = 3, .rest = 2};
    const struct {
        const char* name;
        GrazingState state;
        const char* status;
        bool canGraze;
    } cases[] = {
        {"never out", {}, "Animal is in the shed", true},
        {"just sent", {true, 0}, "Animal is sent for grazing. It will return in 3 days", false},
        {"61 minutes left", {true, 3 * day - 61}, "Animal is sent for grazing. It will return in 1 hrs 1 mins", false},
        {"an hour left", {true, 3 * day - 60}, "Animal will returning from grazing within 1 hour.", false},
        {"overdue", {true, 4 * day}, "Animal will returning from grazing within 1 hour.", false},
        {"rests",
         {false, 2 * day - 90},
         "Animal is in the shed. Wait for 1 hrs 30 mins to send it back for grazing.",
         false},
        {"rested", {false, 2 * day}, "Animal is in the shed", true},
    };
    for (const auto& now : cases) {
        SCOPED_TRACE(now.name);
        const GrazingView view = ViewOf(now.state, days);
        EXPECT_EQ(view.status, now.status);
        EXPECT_EQ(view.canGraze, now.canGraze);
    }
}

}  // namespace
}  // namespace harvale
