#pragma once
/// One that comes out of a hole, looks about and leaves again, unless the mallet meets it: a mole, a mole with a helmet
/// that takes two hits, or a bomb that nobody should touch.

#include "engine/scene/GameObject.h"
#include "engine/world/Animator.h"

namespace harvale {

class Mole : public Component {
    HARVALE_COMPONENT(Mole)
public:
    enum class MoleType { Standard, Bomb, HatMole };

    /// It sinks, and neither counts nor costs anything.
    void GoHome();
    /// The hole that it sits in.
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
    /// Below ground it goes so many seconds from now, whatever was planned before.
    void LeaveIn(double seconds) { RestartRoutine(leaving, Leave(seconds)); }
    Routine Leave(double seconds);
    void SelfDestroy();

    MoleType moleType = MoleType::Standard;
    int livesOfHatMole = 2;
    Needed<Animator> animator;

    Ref<GameObject> hat;
    int myPosition = 0;
    bool hittable = true;
    bool hitByHammer = false;  // otherwise it takes seconds along
    bool isGone = false;
    RoutineId leaving;
};
HARVALE_ENUM(Mole::MoleType, Standard, Bomb, HatMole)

}  // namespace harvale
