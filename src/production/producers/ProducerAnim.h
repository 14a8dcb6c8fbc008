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
    /// Shows sparks while the producer is full, so that the player collects.
    void SetFull(bool isFull);
    /// Lights the lamps by how full the producer is, from 0 to 1. Small wells and the lake pump have no lamps.
    void ShowFill(float share);
    /// Moves the lever or the crank. Call it when the farmer begins to work.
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
    float pulled = 0;  // place of the lever: 0 at rest, 1 pulled
    RoutineId pulling;
};

}  // namespace harvale
