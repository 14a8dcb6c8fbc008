/*
 * Shows a producer's state on its model: a particle effect, a row of lamps and a lever or crank.
 * The lamps are looked up once at the start, and their materials are only written when the number
 * of lit ones changes. The lever's place outlives its routine, so a pull that is started again
 * goes on from where the lever stands.
 */
#include "production/producers/ProducerAnim.h"

#include "engine/base/Clock.h"
#include "engine/world/Animator.h"
#include "engine/world/MeshView.h"
#include "farm/avatar/AvatarAnimConst.h"

namespace harvale {
HARVALE_DEFINE_COMPONENT(ProducerAnim, UnitsView, fedFx, leverTurn, leverRotSpeed, leverPullResetTime)

void ProducerAnim::OnStart() {
    UnitsView::OnStart();
    // Lamps are numbered from 1 without a gap: the search ends at the first number that is
    // missing.
    for (int number = 1; const Ref<GameObject> lamp = working->FindDescendant("lamp" + std::to_string(number));
         ++number)
        lamps.push_back(lamp->GetComponent<MeshView>());
    ShowFill(0);
}

void ProducerAnim::SetFull(bool isFull) {
    isFull ? fedFx->Play() : fedFx->Stop();
}

/// Lights that share of the lamps. Half a lamp is rounded to the even number.
void ProducerAnim::ShowFill(float share) {
    if (lamps.empty()) return;
    // With 4 lamps, a share of 0.625 gives 2.5 and lights 2, while 0.875 gives 3.5 and lights 4.
    const int lit = int(std::nearbyint(float(lamps.size()) * share));
    if (std::exchange(litLamps, lit) == lit) return;
    for (size_t i = 0; i < lamps.size(); ++i) ShowLamp(i, int(i) < lit);
}

void ProducerAnim::ShowLamp(size_t index, bool isLit) {
    Material& material = lamps[index]->OwnMaterial();
    material.grey = isLit ? 0 : 1;
    material.color = isLit ? Color() : Palette::Get("steelDark");
}

// --- The lever -------------------------------------------------------------------------------------------------------

/// Pulls the lever and lets it go back. A small well has a crank instead.
Routine ProducerAnim::PullLever() {
    const Ref<GameObject> lever = working->FindDescendant("lever");
    if (!lever) {
        if (const Ref<Animator> animator = working->GetComponent<Animator>()) animator->SetTrigger("sm_collect");
        co_return;
    }
    for (int frame = 0; frame < AvatarAnimConst::WAIT_FRAMES_FOR_STORAGE_ASSET_ANIM; ++frame) co_await EndOfFrame();
    const double back = Clock::Get().GameSeconds() + leverPullResetTime;
    // The goal is 1 until the time is up and 0 afterwards. The second condition keeps the loop
    // going until the lever is back at rest.
    while (Clock::Get().GameSeconds() <= back || pulled > 0) {
        const float goal = Clock::Get().GameSeconds() <= back ? 1 : 0;
        // Dividing by the length of the turn makes degrees into a share of the way: at 100 degrees
        // a second, a turn of 50 degrees takes half a second.
        pulled = MoveTowards(pulled, goal, leverRotSpeed / glm::length(leverTurn) * Clock::Get().FrameSeconds());
        lever->transform.SetLocalEulerAngles(leverTurn * pulled);
        co_await NextFrame();
    }
}

}  // namespace harvale
