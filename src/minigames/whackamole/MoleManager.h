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

    /// Updates the number of moles. Called once a frame: moles that come in the same frame may exceed the level's
    /// limit.
    int GetNoOfMolesAlive();
    /// Call it when a mole has left its hole.
    void DecreaseMoleCount(Mole::MoleType moleType, int position);

    // Call these when a mole or a bomb is hit.
    void StandardMoleGotHit() { CountHit(Mole::MoleType::Standard); }
    void HatMoleGotHit() { CountHit(Mole::MoleType::HatMole); }
    void BombGotHit();
    /// Shows stars that circle over the mole's head for a second.
    void DisplayStarsOnHeadCall(const GameObject& moleObject);
    /// Shows a large explosion over the field.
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

    Needed<GameObject> holeHolder;               // all active objects below it are holes
    std::vector<Ref<GameObject>> moleTemplates;  // in the order of `MoleType`
    Needed<GameObject> moleHitVfx, bombBlastVfx;

    std::vector<Ref<GameObject>> spawnHoles;
    std::vector<int> spawnedPositions;  // numbers of the holes that are taken
    /// Moles that are out, by `MoleType`. A hit lowers the count, and so does the mole when it sinks: good players get
    /// more moles.
    int counts[3] = {};
    int noOfMolesAlive = 0;
    RoutineId spawning;
};

}  // namespace harvale
