#pragma once
/// The lake, entered from the farm, with functions to throw the hook and catch fish.

#include "engine/base/Clock.h"
#include "engine/scene/World.h"
#include "engine/world/ParticleSystem.h"
#include "minigames/LastBlow.h"
#include "minigames/fishing/FishAi.h"
#include "minigames/fishing/FishAiManager.h"
#include "minigames/fishing/FishingPointManager.h"
#include "minigames/fishing/GameDataLogs.h"
#include "minigames/fishing/HookThrow.h"
#include "minigames/fishing/LakeUi.h"

namespace harvale {

class LakeTest : public testing::Test {
protected:
    using State = HookThrow::HookThrowState;

    void EnterLake() {
        host.UntilScene("GameScene");
        World::Get().LoadScene("Fishing2D");
        host.UntilScene("Fishing2D");
        host.Advance(200ms);
        // Hides the bubbles: a hook that touches them by chance would change the score.
        for (const Ref<ParticleSystem>& bubbles : World::Get().FindAll<ParticleSystem>()) {
            if (bubbles->endsOnTouch) bubbles->object().SetActive(false);
        }
    }

    /// Waits until the condition is true. Returns the game seconds that it took.
    template <class Condition>
    double Until(Condition condition, std::chrono::duration<double> within = 20s) {
        const double start = Clock::Get().GameSeconds();
        while (!condition() && Clock::Get().GameSeconds() - start < within.count()) host.Frames(1);
        EXPECT_TRUE(condition());
        return Clock::Get().GameSeconds() - start;
    }
    void UntilRoundRuns() {
        Until([] { return FishingPointManager::instance()->isGameStarted; });
    }
    void UntilHookIs(State state) {
        Until([state] { return Hook()->hookThrowState == state; });
    }

    static Ref<HookThrow> Hook() { return HookThrow::instance(); }
    static Ref<FishingPointManager> Round() { return FishingPointManager::instance(); }
    /// The fish that can bite.
    static std::vector<Ref<FishAi>> Fishes() {
        std::vector<Ref<FishAi>> fishes = World::Get().FindAll<FishAi>();
        std::erase_if(fishes, [](const Ref<FishAi>& fish) { return fish->GetFishId() == 0; });
        return fishes;
    }

    /// Fills the bar for the throw by `steps` of 50 steps, and throws the hook. Ends when it is in the water. All fish
    /// are hidden.
    void Throw(int steps) {
        Hook()->OnHookAim();
        host.Advance(steps * 20ms);
        Hook()->OnHookThrow();
        for (const Ref<FishAi>& fish : Fishes()) fish->object().SetActive(false);
        UntilHookIs(State::RELEASE);
    }
    /// Puts a fish of this level onto the hook.
    Ref<FishAi> OfferFish(int level) {
        for (const Ref<FishAi>& fish : World::Get().FindAll<FishAi>(true)) {
            if (fish->GetLevel() != level || fish->GetIsCaught()) continue;
            fish->object().SetActive(true);
            host.Frames(1);
            fish->transform().SetPosition(Hook()->transform().Position());
            host.Frames(2);
            return fish;
        }
        ADD_FAILURE() << "no fish of level " << level;
        return {};
    }
    void ReelIn() {
        host.Advance(200ms);
        Hook()->OnHookPull();
        UntilHookIs(State::IDLE);
        host.Advance(500ms);
    }
    /// Throws the hook, puts a fish of this level on it, and reels it in.
    void Catch(int level) {
        Throw(10);
        OfferFish(level);
        ReelIn();
    }

    TestHost host{{.hasSession = true}};
};

}  // namespace harvale
