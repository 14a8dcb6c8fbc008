#include "core/widgets/RetryStrip.h"

#include "core/PopupPanel.h"
#include "engine/scene/GameObject.h"

namespace harvale {
namespace {

constexpr int maxClicks = 3;

}  // namespace

HARVALE_DEFINE_COMPONENT(RetryStrip, Component, message, retryBtn)

void RetryStrip::OnCreate() {
    retryBtn->onClick.Add([this] { Retry(); });
}

void RetryStrip::Show() {
    Say("Network Error");
    retryBtn->object().SetActive(true);
}

void RetryStrip::Say(const std::string& words) {
    message->SetText(words);
    retryBtn->object().SetActive(false);
    object().SetActive(true);
}

void RetryStrip::Retry() {
    PopupPanel::HideToast();  // hides the error of the last try
    if (++clickCount <= maxClicks) return onRetry.Raise();
    Say("Unable to load. Please try later");
}

}  // namespace harvale
