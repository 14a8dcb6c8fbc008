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
    Ref<Image> fillImg;  ///< without one the bar only counts

    /// Starts anew. The callback is called once, when the time is over or `StopSlider` ends it.
    void InitiateSlider(float endVal, std::function<void()> finishedCallBack, float startVal);
    /// Leaves the fill as it is until the first step.
    void InitiateSliderWithOutFill(float endVal, std::function<void()> finishedCallBack, float startVal);
    /// Calls back at once, also when the bar was not running.
    void StopSlider() { Finish(); }
    bool isInitiated() const { return isRunning; }

    /// From 0 at the start; it may end slightly above 1.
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

    float startsWithSeconds = 0;  ///< runs by itself for so long; 0 waits for a call
    bool isRunning = false;
    float imgAmount = 0;
    double endSeconds = 0, startSeconds = 0, doneSeconds = 0;
    double initTimeStamp = 0, nextUpdate = 0.05;  // real seconds
    std::function<void()> finishedCallBack;
};

}  // namespace harvale
