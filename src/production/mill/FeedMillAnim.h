#pragma once
/// The feed mill of the shown farm. While the farm's owner has a mill, it works: carrots fall into the bucket, and
/// boxes of feed travel along the belt through two doors. Otherwise it is a ruin.
///
/// It counts the mills once for each visit to the farm.

#include "engine/scene/Singletons.h"
#include "engine/world/ParticleSystem.h"
#include "production/UnitsView.h"

namespace harvale {

class FeedMillAnim : public SingletonShown<FeedMillAnim, UnitsView> {
    HARVALE_COMPONENT(FeedMillAnim)
public:
    bool HasMill() const { return isWorking; }

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    struct Door {
        Ref<GameObject> door;
        Vec3 closed{0};
        bool isMoving = false;
        double restsUntil = 0;
    };
    Task<> SetUp();
    void StartGrindingAnim();
    void Move(Door& door);
    Routine SendBoxes();
    Routine Travel(Ref<GameObject> box);

    Needed<GameObject> feedBoxObject;  // template of the boxes
    Needed<ParticleSystem> fruits;
    float conveyerDoorsOpenSpeed = 5;  // share of the remaining way for each second
    float conveyerDoorsOpenUpDist = 3, conveyerDoorsOpenUptimeInterval = 3;
    float feedBoxSpeed = 1, feedBoxInitInterval = 10;

    std::vector<Vec3> feedBoxPathPoints;
    Door doorIn, doorOut;
    bool isconveyerDoorMovUp = true;  // direction of a moving door, the same for both
};

}  // namespace harvale
