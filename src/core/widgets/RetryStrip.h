#pragma once
/// A message in place of a list's rows. If the list failed to load, the player may try again: three times, then no more
/// until it is opened anew.
///
///     retry->onRetry.Add([this] { Run(Load()); });
///     retry->Hide();                       // when a load begins
///     if (!reply.success) retry->Show();
///
/// Put it on a `controls/ErrorStrip`, or on any object with a message and a button.

#include "engine/ui/Button.h"

namespace harvale {

class RetryStrip : public Component {
    HARVALE_COMPONENT(RetryStrip)
public:
    Event<> onRetry;

    void Show();
    /// Shows another message, without the retry button.
    void Say(const std::string& words);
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
