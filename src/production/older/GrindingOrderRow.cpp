/*
 * Passes a grinding order to the ActiveGrindingRow on the same object, then adds the mill's owner,
 * its label and the state of the order.
 */
#include "production/older/GrindingOrderRow.h"

#include "production/mill/ActiveGrindingRow.h"
#include "production/mill/GrindingRules.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(GrindingOrderRow, Component, millTxt, minigStatusTxt)

void GrindingOrderRow::Show(const CropGrinding& order) {
    GetComponent<ActiveGrindingRow>()->LoadActiveMiningData(order);
    const bool isWaiting = order.startedAt.empty();
    millTxt->SetText(
        fmt::format("{} ({}), {}", order.millOwnerName, order.millLabel, isWaiting ? "In Queue" : "Processing"));
    // An order that has started leaves this text as it was.
    if (isWaiting) minigStatusTxt->SetText(MinutesText(float(order.waitingTime)));
}

}  // namespace harvale
