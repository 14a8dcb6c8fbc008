#include "server/IdMap.h"

#include <gmock/gmock.h>

namespace harvale {
namespace {

TEST(IdMap, KeepsTheOrderOfTheReply) {
    IdMap<int> counts = *DecodeFull<IdMap<int>>(R"({"wool": 3, "egg": 1, "milk": 2})");
    counts.try_emplace("egg", 7);
    counts["down"] = 4;
    EXPECT_THAT(counts, testing::ElementsAre(testing::Pair("wool", 3), testing::Pair("egg", 1),
                                             testing::Pair("milk", 2), testing::Pair("down", 4)));
    EXPECT_EQ(counts.at("milk"), 2);
    EXPECT_EQ(counts.find("feather"), counts.end());
}

}  // namespace
}  // namespace harvale
