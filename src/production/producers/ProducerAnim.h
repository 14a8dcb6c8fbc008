#pragma once
/// How a well, lake pump, solar panel or wind turbine looks: worn out while the player has no unit of it, else at work
/// or at rest, with lamps that tell how full it is, a sign that counts the units and a lever. It is told what to show
/// and asks nobody, so that visited farms can use it as well.
///
/// What moves at work are the `SpinPart`, `SwingPart` and `SlidePart` on its working model.

#include "engine/scene/GameObject.h"
#include "engine/ui/Graphic.h"
#include "engine/world/ParticleSystem.h"

namespace harvale {

class MeshView;

class ProducerAnim : public Component {
    HARVALE_COMPONENT(ProducerAnim)
public:
    void ShowUnits(int count);
    void SetWorking(bool works);
    /// Sparks: somebody should collect.
    void SetFull(bool isFull);
    /// From 0 to 1. Only wells and what makes power have lamps.
    void ShowFill(float share);
    /// The farmer has just begun to pull its lever, or to turn its crank.
    void Operate() { RestartRoutine(pulling, PullLever()); }

protected:
    void OnStart() override;

private:
    void ShowLamp(size_t index, bool isLit);
    Routine PullLever();

    Needed<GameObject> working, broken, countSign;
    Needed<Text> qtyTxt;
    Needed<ParticleSystem> fedFx;
    std::string stream;         // the part that only shows at work
    Vec3 leverTurn{0};          // degrees, from rest to pulled
    float leverRotSpeed = 100;  // degrees a second
    float leverPullResetTime = 5;

    std::vector<Ref<MeshView>> lamps;  // the lowest comes first
    bool isWorking = false;
    int litLamps = -1;
    float pulled = 0;  // how far the lever is
    RoutineId pulling;
};

}  // namespace harvale
