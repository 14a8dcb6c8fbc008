#include "core/ShowMessage.h"

#include "engine/world/Animator.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ShowMessage, Component, messageHolder, messageText)

void ShowMessage::SetMessage(const std::string& message, float seconds) {
    if (!messageHolder || !messageText) return;
    messageText->SetText(message);
    messageHolder->SetActive(true);
    if (const Ref<Animator> animator = messageHolder->GetComponent<Animator>()) animator->Reset();
    RestartRoutine(showMessageTimer, HideLater(seconds));
}

Routine ShowMessage::HideLater(float seconds) {
    co_await Seconds(seconds);
    if (const Ref<Animator> animator = messageHolder->GetComponent<Animator>()) animator->SetTrigger("Close");
    co_await Seconds(transationTime);
    messageHolder->SetActive(false);
}

}  // namespace harvale
