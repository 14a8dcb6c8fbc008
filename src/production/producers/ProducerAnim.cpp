#include "production/producers/ProducerAnim.h"

#include "engine/base/Clock.h"
#include "engine/world/Animator.h"
#include "engine/world/MeshView.h"
#include "engine/world/PartMotion.h"
#include "farm/avatar/AvatarAnimConst.h"

namespace harvale {
namespace {

constexpr Color unlit = Color::FromHex(0x6B7076);

template <class Motion>
void SetMoving(GameObject& model, bool isMoving) {
    for (const Ref<Motion>& motion : model.GetComponentsInChildren<Motion>(true)) motion->SetEnabled(isMoving);
}

}  // namespace

HARVALE_DEFINE_COMPONENT(ProducerAnim, Component, working, broken, countSign, qtyTxt, fedFx, stream, leverTurn,
                         leverRotSpeed, leverPullResetTime)

/// The model makes its parts after this has been created.
void ProducerAnim::OnStart() {
    for (int number = 1; const Ref<GameObject> lamp = working->FindBelow("lamp" + std::to_string(number)); ++number)
        lamps.push_back(lamp->GetComponent<MeshView>());
    SetWorking(isWorking);
    ShowFill(0);
}

void ProducerAnim::ShowUnits(int count) {
    working->SetActive(count > 0);
    broken->SetActive(count <= 0);
    countSign->SetActive(count > 0);
    qtyTxt->SetText("x " + std::to_string(count));
}

void ProducerAnim::SetWorking(bool works) {
    isWorking = works;
    SetMoving<SpinPart>(*working, isWorking);
    SetMoving<SwingPart>(*working, isWorking);
    SetMoving<SlidePart>(*working, isWorking);
    if (const Ref<GameObject> part = working->FindBelow(stream)) part->SetActive(isWorking);
}

void ProducerAnim::SetFull(bool isFull) {
    isFull ? fedFx->Play() : fedFx->Stop();
}

/// Half a lamp counts when that makes the number of lit ones even.
void ProducerAnim::ShowFill(float share) {
    if (lamps.empty()) return;
    const int lit = int(std::nearbyint(float(lamps.size()) * share));
    if (std::exchange(litLamps, lit) == lit) return;
    for (size_t i = 0; i < lamps.size(); ++i) ShowLamp(i, int(i) < lit);
}

void ProducerAnim::ShowLamp(size_t index, bool isLit) {
    Material& material = lamps[index]->OwnMaterial();
    material.grey = isLit ? 0 : 1;
    material.color = isLit ? Color() : unlit;
}

// --- The lever -------------------------------------------------------------------------------------------------------

/// A small well has a crank instead.
Routine ProducerAnim::PullLever() {
    const Ref<GameObject> lever = working->FindBelow("lever");
    if (!lever) {
        if (const Ref<Animator> animator = working->GetComponent<Animator>()) animator->SetTrigger("sm_collect");
        co_return;
    }
    for (int frame = 0; frame < AvatarAnimConst::WAIT_FRAMES_FOR_STORAGE_ASSET_ANIM; ++frame) co_await EndOfFrame();
    const double back = Clock::Get().GameSeconds() + leverPullResetTime;
    while (Clock::Get().GameSeconds() <= back || pulled > 0) {
        const float goal = Clock::Get().GameSeconds() <= back ? 1 : 0;
        pulled = MoveTowards(pulled, goal, leverRotSpeed / glm::length(leverTurn) * Clock::Get().FrameSeconds());
        lever->transform.SetLocalEulerAngles(leverTurn * pulled);
        co_await NextFrame();
    }
}

}  // namespace harvale
