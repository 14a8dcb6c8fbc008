#pragma once
/// How many crops shall be ground: a slider, a field that follows it, and buttons for one more, one less and all.

#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Slider.h"

namespace harvale {

class GrindingQuantity : public Component {
    HARVALE_COMPONENT(GrindingQuantity)
public:
    Event<int> onChanged;

    int SelectedQty() const { return selectedQty; }
    /// Starts with the smallest amount that mills take, or with all crops if the player has fewer.
    void SetAvailable(int available);

protected:
    void OnCreate() override;

private:
    void Set(int quantity);
    void StepBy(int step);

    Needed<Slider> quantitySlider;
    Needed<InputField> qtyIf;
    Needed<Button> minusBtn, plusBtn, selectAllBtn;
    int selectedQty = 0, availableQty = 0;
};

}  // namespace harvale
