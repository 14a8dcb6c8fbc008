/*
 * Shows a message in place of a list; a retry hides it and raises onRetry, until the clicks are
 * used up.
 */
#include "production/older/RetryNote.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(RetryNote, Component, message, refreshBtn)

void RetryNote::OnCreate() {
    refreshBtn->onClick.Add([this] { Retry(); });
}

void RetryNote::Say(const std::string& text) {
    object().SetActive(!text.empty());
    message->SetText(text);
    refreshBtn->object().SetActive(false);
}

void RetryNote::SayFailure() {
    Say("Network Error");
    // Must follow Say, which hides the button.
    refreshBtn->object().SetActive(true);
}

void RetryNote::Retry() {
    if (++clickCount > maxClickCount) return Say("Unable to load. Please try later");
    Say("");
    onRetry.Raise();
}

}  // namespace harvale
