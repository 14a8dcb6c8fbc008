#include "engine/ui/Button.h"

#include "engine/scene/SceneFile.h"
#include "engine/ui/Spinner.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(Button, Control, (Press), calls, sound, busy, spinner)

void Button::Press() {
    InvokeAll(calls);
    onClick.Raise();
}

void Button::OnTap(const PointerEvent&) {
    if (busy || !CanBeUsed()) return;
    PlaySound(sound);
    Press();
}

void Button::SetCaption(const std::string& text) {
    if (const Ref<Text> caption = Caption()) caption->SetText(text);
}

void Button::OnEnable() {
    Control::OnEnable();
    if (busy) ShowBusy();
}

void Button::SetBusy(bool isBusy) {
    if (busy == isBusy) return;
    busy = isBusy;
    ShowBusy();
}

void Button::ShowBusy() {
    if (busy && !spinner) spinner = SceneFile::Make("controls/Spinner", face ? face : Ref<GameObject>(object()));
    if (spinner) {
        spinner->GetComponent<ShownLate>()->insteadOf = Caption();
        spinner->SetActive(busy);
    }
    ShowState();
}

}  // namespace harvale
