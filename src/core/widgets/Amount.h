#pragma once
/// Lets the player choose a number: with buttons for less and more, a field to type into, and buttons that add a lot at
/// once.
///
///     amount->SetRange(10, int(Truncate(balance)));
///     amount->onChanged.Add([this](int apples) { ShowCost(apples); });
///
/// A number above the limit becomes the limit. `controls/Amount` is its template.

#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"

namespace harvale {

class Amount : public Component {
    HARVALE_COMPONENT(Amount)
public:
    /// Raised on each real change, also while the player types.
    Event<int> onChanged;

    /// Always within the range.
    int Value() const { return value; }
    void Set(int amount);
    void SetWithoutEvent(int amount);
    /// Disables all controls if `limit` is 0 or below `least`: then there is nothing to choose.
    void SetRange(int least, int limit);
    /// Sets by how much the buttons for less and more change the number.
    void SetStep(int newStep);

protected:
    void OnCreate() override;
    void OnEnable() override { ShowValue(); }

private:
    void Typed(const std::string& text);
    int Allowed(int wanted) const;
    void ShowValue();
    void ShowWhatIsPossible();

    Ref<Button> lessBtn, moreBtn;
    Ref<InputField> number;
    std::vector<Ref<Button>> additionBtns;
    std::vector<int> additions;  ///< what each of these buttons adds
    int value = 0, least = 0, limit = 999'999'999, step = 1;
};

}  // namespace harvale
