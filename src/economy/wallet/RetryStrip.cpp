/*
 * Counts the clicks on the retry button and raises the event for the owner, who does the loading.
 */
#include "economy/wallet/RetryStrip.h"

#include "engine/scene/GameObject.h"

namespace harvale {
namespace {

constexpr int MAX_CLICKS = 3;

}  // namespace

HARVALE_DEFINE_COMPONENT(RetryStrip, Component, message, retryBtn)

void RetryStrip::OnCreate() {
    retryBtn->onClick.Add([this] { Retry(); });
}

void RetryStrip::Show() {
    message->SetText("Network Error");
    retryBtn->object().SetActive(true);
    object().SetActive(true);
}

void RetryStrip::Retry() {
    // Clicks 1 to 3 raise the event; the fourth hides the button instead. Show doesn't restart the
    // count, only Reset does.
    if (++clickCount <= MAX_CLICKS) return onRetry.Raise();
    message->SetText("Unable to load. Please try later");
    retryBtn->object().SetActive(false);
}

}  // namespace harvale
