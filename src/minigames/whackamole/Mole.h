#pragma once
/// Comes out of a hole and leaves again if it isn't hit: a mole, a mole with a helmet that takes two hits, or a bomb,
/// which ends the round when it is hit.

#include "engine/scene/GameObject.h"
#include "engine/world/Animator.h"

namespace harvale {

class Mole : public Component {
    HARVALE_COMPONENT(Mole)
public:
    enum class MoleType { Standard, Bomb, HatMole };

    /// Lets the mole sink. The player neither wins points nor loses seconds.
    void GoHome();
    /// Sets the number of the mole's hole.
    void SetMyPositionValue(int position) { myPosition = position; }

protected:
    void OnStart() override;
    void OnFrame() override;
    void OnPress() override;

private:
    bool CanBeHit() const;
    void HitMole(int points);
    void HitHelmet();
    void HitBomb();
    /// Removes the mole after so many seconds, when it has sunk. Replaces an earlier call.
    void LeaveIn(double seconds) { RestartRoutine(leaving, Leave(seconds)); }
    Routine Leave(double seconds);
    void SelfDestroy();

    MoleType moleType = MoleType::Standard;
    int livesOfHatMole = 2;
    Needed<Animator> animator;

    Ref<GameObject> hat;
    int myPosition = 0;
    bool hittable = true;
    bool hitByHammer = false;  // otherwise the player loses seconds when the mole leaves
    bool isGone = false;
    RoutineId leaving;
};
HARVALE_ENUM(Mole::MoleType, Standard, Bomb, HatMole)

}  // namespace harvale
