#pragma once
/// The bar or countdown of something that takes time on the farm: crops that grow, mills that grind.
///
///     bar->InitiateSlider(totalSeconds, [this] { ShowRipe(); }, secondsAlreadyDone);
///
/// Once started it runs in the device's real time, also while the game is paused.

#include <functional>
#include <string>

#include "engine/text/DateTime.h"
#include "engine/ui/Graphic.h"

namespace harvale {

class ProgressSlider : public Component {
    HARVALE_COMPONENT(ProgressSlider)
public:
    Ref<Image> fillImg;  ///< null for a countdown without a bar

    /// Starts the bar at second `startVal` of `endVal`. Calls back when the time is over, and on `StopSlider`.
    void InitiateSlider(float endVal, std::function<void()> finishedCallBack, float startVal);
    /// The same, but the bar keeps its old fill until the next update.
    void InitiateSliderWithOutFill(float endVal, std::function<void()> finishedCallBack, float startVal);
    /// Stops the bar and calls back at once, even if the bar wasn't running.
    void StopSlider() { Finish(); }
    bool isInitiated() const { return isRunning; }

    /// 0 at the start, 1 or slightly more at the end.
    float GetProgress() const { return imgAmount; }
    std::string GetRemainingSeconds() const;    ///< "1h 2m 5s"
    std::string GetRemainingTimeShort() const;  ///< "1h 2m"
    double GetRemainingTimeInSec() const;       ///< whole seconds

    static std::string GetRemainingTime(Duration time);
    static std::string GetRemainingTimeShort(Duration time);
    /// Whole seconds from one date to the other; a text that is no date counts as the first moment of year 1.
    static int GetDiffInSec(const std::string& startTime, const std::string& endTime);

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    void Advance();
    void Finish();

    float startsWithSeconds = 0;  ///< starts a bar of that length by itself; 0 waits for `InitiateSlider`
    bool isRunning = false;
    float imgAmount = 0;
    double endSeconds = 0, startSeconds = 0, doneSeconds = 0;
    double initTimeStamp = 0, nextUpdate = 0.05;  // real seconds
    std::function<void()> finishedCallBack;
};

}  // namespace harvale
