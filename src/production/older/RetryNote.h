#pragma once
/// What a list says in place of its rows, with a way to try again that works three times.

#include "engine/ui/Controls.h"

namespace harvale {

class RetryNote : public Component {
    HARVALE_COMPONENT(RetryNote)
public:
    Event<> onRetry;

    void Say(const std::string& text);
    void SayFailure();
    /// The player may try again three times anew.
    void Reset() { clickCount = 0; }

protected:
    void OnCreate() override;

private:
    void Retry();

    static constexpr int maxClickCount = 3;
    Needed<Text> message;
    Needed<Button> refreshBtn;
    int clickCount = 0;
};

}  // namespace harvale
