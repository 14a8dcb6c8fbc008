#pragma once
/// Lets moles, bombs and helmet moles come out of the holes while a round is played.

#include <vector>

#include "engine/scene/Singletons.h"
#include "minigames/whackamole/Mole.h"

namespace harvale {

class MoleManager : public SingletonMono<MoleManager> {
    HARVALE_COMPONENT(MoleManager)
public:
    void SpawnMoleCall() { RestartRoutine(spawning, SpawnMoles()); }
    void StopSpawning() { StopRoutine(spawning); }

    /// Counts anew, once a frame: moles that come in one go don't see each other.
    int GetNoOfMolesAlive();
    /// One has left its hole.
    void DecreaseMoleCount(Mole::MoleType moleType, int position);

    // What a hit counts for.
    void StandardMoleGotHit() { CountHit(Mole::MoleType::Standard); }
    void HatMoleGotHit() { CountHit(Mole::MoleType::HatMole); }
    void BombGotHit();
    /// Stars circle over its head for a second.
    void DisplayStarsOnHeadCall(const GameObject& moleObject);
    /// A flash and a large blast over the field.
    void DisplayBombVfxCall();

protected:
    void OnStart() override { SetupHoles(); }

private:
    void SetupHoles();
    Routine SpawnMoles();
    void TryToSpawn();
    void CountHit(Mole::MoleType moleType);
    int& CountOf(Mole::MoleType moleType) { return counts[size_t(moleType)]; }
    void PlayEffect(const Ref<GameObject>& effect, Vec3 place, double seconds);

    Needed<GameObject> holeHolder;               // all that is below it is a hole
    std::vector<Ref<GameObject>> moleTemplates;  // in the order of `MoleType`
    Needed<GameObject> moleHitVfx, bombBlastVfx;

    std::vector<Ref<GameObject>> spawnHoles;
    std::vector<int> spawnedPositions;  // holes that hold one now
    /// By kind. A hit counts one down, and so does its way back below: the better the player, the more of them come.
    int counts[3] = {};
    int noOfMolesAlive = 0;
    RoutineId spawning;
};

}  // namespace harvale
