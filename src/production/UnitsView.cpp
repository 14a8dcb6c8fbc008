#include "production/UnitsView.h"

#include "engine/world/PartMotion.h"

namespace harvale {
namespace {

template <class Motion>
void SetMoving(GameObject& model, bool isMoving) {
    for (const Ref<Motion>& motion : model.GetComponentsInChildren<Motion>(true)) motion->SetEnabled(isMoving);
}

}  // namespace

HARVALE_DEFINE_COMPONENT(UnitsView, Component, working, broken, countSign, qtyTxt, stream)

void UnitsView::ShowUnits(int count) {
    working->SetActive(count > 0);
    broken->SetActive(count <= 0);
    countSign->SetActive(count > 0);
    qtyTxt->SetText("x " + std::to_string(count));
}

void UnitsView::SetWorking(bool works) {
    isWorking = works;
    SetMoving<SpinPart>(*working, isWorking);
    SetMoving<SwingPart>(*working, isWorking);
    SetMoving<SlidePart>(*working, isWorking);
    if (const Ref<GameObject> part = working->FindDescendant(stream)) part->SetActive(isWorking);
}

}  // namespace harvale
