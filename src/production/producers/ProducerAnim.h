#pragma once
/// What a well, lake pump, solar panel or wind turbine shows beyond its units: sparks while it is full, lamps that tell
/// how full it is, and a lever.

#include "engine/world/ParticleSystem.h"
#include "production/UnitsView.h"

namespace harvale {

class MeshView;

class ProducerAnim : public UnitsView {
    HARVALE_COMPONENT(ProducerAnim)
public:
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

    Needed<ParticleSystem> fedFx;
    Vec3 leverTurn{0};          // degrees, from rest to pulled
    float leverRotSpeed = 100;  // degrees a second
    float leverPullResetTime = 5;

    std::vector<Ref<MeshView>> lamps;  // the lowest comes first
    int litLamps = -1;
    float pulled = 0;  // how far the lever is
    RoutineId pulling;
};

}  // namespace harvale
