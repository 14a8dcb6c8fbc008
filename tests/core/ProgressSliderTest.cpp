#include "core/ProgressSlider.h"

#include "core/CoreTest.h"

namespace harvale {
namespace {

struct ProgressSliderTest : CoreTest {
    Ref<Image> ownFill = Make<Image>();
    int finished = 0;

    ProgressSlider& MakeBar(Ref<Image> fill) {
        ProgressSlider& bar = Make<ProgressSlider>();
        bar.fillImg = fill;
        Frame();
        return bar;
    }
    std::function<void()> Count() {
        return [this] { ++finished; };
    }
};

TEST_F(ProgressSliderTest, FillsInRealTimeAndCallsBackOnce) {
    ProgressSlider& bar = MakeBar(ownFill);
    Clock::Get().SetTimeScale(0);
    bar.InitiateSlider(7450, Count(), 3724);
    EXPECT_EQ(bar.GetRemainingSeconds(), "1h 2m 6s") << "from the first frame on";
    Advance(1);
    EXPECT_NEAR(ownFill->FillAmount(), 0.5, 1e-4);
    EXPECT_EQ(bar.GetRemainingSeconds(), "1h 2m 5s");
    EXPECT_EQ(bar.GetRemainingTimeShort(), "1h 2m");
    Advance(0.5);
    EXPECT_EQ(bar.GetRemainingSeconds(), "1h 2m 4s");

    bar.InitiateSlider(10, Count(), 9.5F);
    EXPECT_EQ(ownFill->FillAmount(), 0);
    Advance(0.4);
    EXPECT_EQ(finished, 0);
    Advance(1);
    EXPECT_EQ(finished, 1);
    EXPECT_FALSE(bar.isInitiated());
    EXPECT_EQ(bar.GetRemainingSeconds(), "");

    bar.StopSlider();
    EXPECT_EQ(finished, 2) << "also when it was not running";
    Clock::Get().SetTimeScale(1);
}

TEST_F(ProgressSliderTest, MayStartAnewFromItsCallback) {
    ProgressSlider& bar = MakeBar(ownFill);
    bar.InitiateSlider(
        1, [&] { bar.InitiateSlider(5, Count(), 0); }, 1);
    Advance(0.1);
    EXPECT_TRUE(bar.isInitiated());
    Advance(5);
    EXPECT_EQ(finished, 1);
}

TEST_F(ProgressSliderTest, MayLeaveItsFillUntilTheFirstStep) {
    ProgressSlider& bar = MakeBar(ownFill);
    ownFill->SetFillAmount(0.25F);
    bar.InitiateSliderWithOutFill(10, Count(), 5);
    EXPECT_EQ(ownFill->FillAmount(), 0.25F);
    Advance(0.1);
    EXPECT_NEAR(ownFill->FillAmount(), 0.51, 0.01);
}

TEST(ProgressSliderTexts, WriteLengthsOfTime) {
    const auto seconds = [](int64_t s) { return Duration{s * 1'000'000}; };
    EXPECT_EQ(ProgressSlider::GetRemainingTime(seconds(93784)), "1d 2h 3m 4s");
    EXPECT_EQ(ProgressSlider::GetRemainingTime(seconds(60)), "1m 0s");
    EXPECT_EQ(ProgressSlider::GetRemainingTimeShort(seconds(93784)), "1d 2h");
    EXPECT_EQ(ProgressSlider::GetRemainingTimeShort(seconds(60)), "1m 0s");
    EXPECT_EQ(ProgressSlider::GetRemainingTime(seconds(0)), "");
    EXPECT_EQ(ProgressSlider::GetDiffInSec("2024-05-01 10:00:00", "5/1/2024 10:01:30 AM"), 90);
    EXPECT_EQ(ProgressSlider::GetDiffInSec("", "2024-05-01"), INT32_MAX);
}

}  // namespace
}  // namespace harvale
