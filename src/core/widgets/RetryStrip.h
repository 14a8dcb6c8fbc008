#pragma once
/// What a list says in place of its rows. Where it has not come, the player may try again: three times, then no more
/// until the list is opened anew.
///
///     retry->onRetry.Add([this] { Run(Load()); });
///     retry->Hide();                       // when a load begins
///     if (!reply.success) retry->Show();
///
/// Stands on a `controls/ErrorStrip`, or on whatever has a message and a button.

#include "engine/ui/Button.h"

namespace harvale {

class RetryStrip : public Component {
    HARVALE_COMPONENT(RetryStrip)
public:
    Event<> onRetry;

    void Show();
    /// Something else, which no second try would change.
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
