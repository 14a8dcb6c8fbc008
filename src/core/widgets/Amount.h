#pragma once
/// How many: less, more, a field to type into, and buttons that add a lot at once.
///
///     amount->SetRange(10, int(WholePart(balance)));
///     amount->onChanged.Add([this](int apples) { ShowCost(apples); });
///
/// What is above the limit falls back to it. `controls/Amount` is its template.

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
    /// With a limit of 0 or below the least amount there is nothing to choose: all of it is disabled.
    void SetRange(int least, int limit);
    /// What less and more change it by.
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
