#pragma once
/// Says that a list has not come, and offers to try again: three times, then no more until the list is opened anew.
///
///     retry->onRetry.Add([this] { Run(Load()); });
///     retry->Hide();                       // when a load begins
///     if (!reply.success) retry->Show();
///
/// Stands on a `controls/ErrorStrip`.

#include "engine/ui/Controls.h"

namespace harvale {

class RetryStrip : public Component {
    HARVALE_COMPONENT(RetryStrip)
public:
    Event<> onRetry;

    void Show();
    void Hide() { object().SetActive(false); }
    /// The player has come back to the list: he may try again three times.
    void Reset() { clickCount = 0; }

protected:
    void OnCreate() override;

private:
    void Retry();

    Needed<Text> message;
    Needed<Button> retryBtn;
    int clickCount = 0;
};

}  // namespace harvale
