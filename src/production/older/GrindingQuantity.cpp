/*
 * Keeps one chosen quantity and mirrors it in a slider and a text field. All the controls end in
 * Set, which limits the number, writes it back to both and raises onChanged.
 */
#include "production/older/GrindingQuantity.h"

#include <algorithm>

#include "engine/text/Numbers.h"
#include "production/mill/GrindingRules.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(GrindingQuantity, Component, quantitySlider, qtyIf, minusBtn, plusBtn, selectAllBtn)

void GrindingQuantity::OnCreate() {
    quantitySlider->wholeNumbers = true;
    quantitySlider->onChanged.Add([this](float value) { Set(int(value)); });
    // Text that yields no integer counts as 0.
    qtyIf->onChanged.Add([this](const std::string& text) { Set(ParseInteger(text).value_or(0)); });
    minusBtn->onClick.Add([this] { StepBy(-1); });
    plusBtn->onClick.Add([this] { StepBy(1); });
    selectAllBtn->onClick.Add([this] { Set(availableQty); });
}

void GrindingQuantity::SetAvailable(int available) {
    availableQty = available;
    quantitySlider->SetRange(0, float(available));
    Set(leastToGrind);
}

void GrindingQuantity::StepBy(int step) {
    // The minus button stops at leastToGrind, though slider and field reach 0.
    Set(std::max(selectedQty + step, leastToGrind));
}

void GrindingQuantity::Set(int quantity) {
    selectedQty = std::clamp(quantity, 0, availableQty);
    // Written without events, as these would call Set again.
    quantitySlider->SetWithoutEvent(float(selectedQty));
    qtyIf->SetTextWithoutEvent(std::to_string(selectedQty));
    onChanged.Raise(selectedQty);
}

}  // namespace harvale
