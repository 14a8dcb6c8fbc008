#include "session/PositionText.h"

#include <gtest/gtest.h>

namespace harvale {
namespace {

TEST(PositionTextTest, WritesWhatTheServerKeeps) {
    EXPECT_EQ(PositionText::Write(12.5F, -3.25F, 90), R"({"x":12.5,"y":-3.25,"d":90})");
    EXPECT_EQ(PositionText::Write(0.1F, 7, 270), R"({"x":0.1,"y":7,"d":270})");
    EXPECT_EQ(PositionText::WriteShifted(12.5F, -3.25F), "{x:12.5,y:-3.25}");
}

TEST(PositionTextTest, ReadsEveryFormThatWasStored) {
    const struct {
        const char* text;
        Position position;
    } cases[] = {{R"({"y":2,"x":1,"d":90,"z":5})", {1, 2, 90}},
                 {"{x:3,y:-4}", {3, -4, 0}},
                 {"{x:1E-05,y:4}", {1e-5F, 4, 0}},
                 {R"({"x":3e9,"y":2,"d":90})", {0, 0, 0}},
                 {R"({"x":1,"y":-1e300,"d":90})", {0, 0, 0}},
                 {R"({"x":1,"y":2,"d":1e300})", {0, 0, 0}},
                 {R"({"x":"NaN","y":2})", {0, 2, 0}},
                 {"", {0, 0, 0}},
                 {"[1,2]", {0, 0, 0}}};
    for (const auto& entry : cases) {
        const Position read = PositionText::Read(entry.text);
        EXPECT_EQ(Encode(read).ToJson(), Encode(entry.position).ToJson()) << entry.text;
    }
}

}  // namespace
}  // namespace harvale
