#include "core/widgets/Amount.h"

#include <fmt/format.h>

#include "engine/text/Numbers.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(Amount, Component, lessBtn, moreBtn, number, additionBtns, additions, value, least, limit,
                         step)

void Amount::OnCreate() {
    value = Allowed(value);
    if (lessBtn) lessBtn->onClick.Add([this] { Set(value - step); });
    if (moreBtn) moreBtn->onClick.Add([this] { Set(value + step); });
    for (size_t i = 0; i < std::min(additionBtns.size(), additions.size()); ++i) {
        if (!additionBtns[i]) continue;
        additionBtns[i]->SetCaption(fmt::format("+{}", additions[i]));
        additionBtns[i]->onClick.Add([this, added = additions[i]] { Set(value + added); });
    }
    if (!number) return;
    number->onChanged.Add([this](const std::string& text) { Typed(text); });
    number->onEndEdit.Add([this](const std::string&) { ShowValue(); });
}

int Amount::Allowed(int wanted) const {
    return std::max(least, std::min(wanted, limit));
}

void Amount::Set(int amount) {
    const int before = value;
    SetWithoutEvent(amount);
    if (value != before) onChanged.Raise(value);
}

void Amount::SetWithoutEvent(int amount) {
    value = Allowed(amount);
    ShowValue();
}

void Amount::SetRange(int newLeast, int newLimit) {
    if (newLeast == least && newLimit == limit) return;  // keeps the text that the player is typing
    least = newLeast;
    limit = newLimit;
    Set(value);
}

void Amount::SetStep(int newStep) {
    step = newStep;
    ShowWhatIsPossible();
}

/// Leaves a number that is too small in the field until the edit ends: it may be the beginning of a larger one. An
/// empty field counts as 0 if that is allowed, else it changes nothing.
void Amount::Typed(const std::string& text) {
    const std::optional<int> typed = ParseInteger(text.empty() && least <= 0 ? "0" : text);
    if (!typed) return;
    const int before = value;
    value = Allowed(*typed);
    if (*typed > value)
        ShowValue();
    else
        ShowWhatIsPossible();
    if (value != before) onChanged.Raise(value);
}

void Amount::ShowValue() {
    if (number) number->SetTextWithoutEvent(fmt::format("{}", value));
    ShowWhatIsPossible();
}

void Amount::ShowWhatIsPossible() {
    const bool isPossible = limit >= std::max(least, 1);
    if (lessBtn) lessBtn->SetInteractable(isPossible && value - step >= least);
    if (moreBtn) moreBtn->SetInteractable(isPossible);
    if (number) number->SetInteractable(isPossible);
    for (const Ref<Button>& button : additionBtns) {
        if (button) button->SetInteractable(isPossible);
    }
}

}  // namespace harvale
