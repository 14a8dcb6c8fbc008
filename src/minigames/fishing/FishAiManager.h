#pragma once
/// All fish of the lake: it makes those of the chosen way of fishing, as many as the server says, and answers what each
/// level is worth. A fish goes by its kind's id and the id of its scene object.

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Singletons.h"
#include "server/records/LaunchData.h"

namespace harvale {

class FishAi;

class FishAiManager : public SingletonMono<FishAiManager> {
    HARVALE_COMPONENT(FishAiManager)
public:
    /// Fills the lake anew: "bait", or anything else for speed fishing. The fish are there after three frames.
    void LoadFishesData(std::string_view gameType);

    // By a kind's id. An unknown one has level 0 and no picture.
    int GetFishLevel(int fishId) const;
    std::string GetFishImageUrl(int fishId) const;
    const FishData* GetFishData(int fishId) const;

    // By level. Without a rule a fish is worth nothing and swims at 1 to 5.
    int GetFishPoints(int fishLevel) const;
    float GetFishMinSpeed(int fishLevel) const;
    float GetFishMaxSpeed(int fishLevel) const;
    Ref<GameObject> GetFishWayTransform(int fishLevel) const;

    // Of one living fish; nothing happens when there is none.
    bool GetIsFishCaught(int fishId, int fishObjId) const;
    void SetFishCaught(int fishId, int fishObjId);
    void SetGrabbingPoint(int fishId, int fishObjId, Ref<GameObject> point);
    void SetFishMouth(int fishId, int fishObjId, Ref<GameObject> mouth);
    /// It no longer counts; its object stays.
    void RemoveFish(int fishId, int fishObjId);

protected:
    void OnStart() override;

private:
    static constexpr float NON_PLAYABLE_MIN_SPEED = 1, NON_PLAYABLE_MAX_SPEED = 5;

    Routine SpawnFishes();
    void SpawnDecorativeFishes();
    const FishLevelData* GetFishLevelData(int fishLevel) const;
    Ref<FishAi> Find(int fishId, int fishObjId) const;

    Needed<GameObject> fishObjectHolder, nonPlayableFishObjectHolder;
    Needed<GameObject> level1FishWay, level2FishWay, level3FishWay, nonPlayableFishWay;  ///< their children: waypoints
    std::vector<FishData> fishesData;
    std::vector<FishLevelData> fishesLevelData;
    std::vector<Ref<FishAi>> fishesAi;
    RoutineId spawning;
};

}  // namespace harvale
