#pragma once
/// Makes the fish of the lake: those to catch, in the kinds and numbers that the server sets for bait or speed fishing,
/// and decorative ones. Knows the points and speed of each level. A fish is identified by the id of its kind and the id
/// of its scene object.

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
    /// Replaces all fish by those for `gameType`: "bait", or any other value for speed fishing. Takes some frames.
    void LoadFishesData(std::string_view gameType);

    // Look up a kind of fish by its id. An unknown id gives level 0, no picture and no data.
    int GetFishLevel(int fishId) const;
    std::string GetFishImageUrl(int fishId) const;
    const FishData* GetFishData(int fishId) const;

    // Look up the rules of a level. Without rules, a fish gives 0 points and swims at 1 to 5 units a second.
    int GetFishPoints(int fishLevel) const;
    float GetFishMinSpeed(int fishLevel) const;
    float GetFishMaxSpeed(int fishLevel) const;
    Ref<GameObject> GetFishWayTransform(int fishLevel) const;

    // Read or change the fish with these ids. If there is none, they return false or do nothing.
    bool GetIsFishCaught(int fishId, int fishObjId) const;
    void SetFishCaught(int fishId, int fishObjId);
    void SetGrabbingPoint(int fishId, int fishObjId, Ref<GameObject> point);
    void SetFishMouth(int fishId, int fishObjId, Ref<GameObject> mouth);
    /// Removes the fish from the list of this class. Its object stays in the scene.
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
    Needed<GameObject> level1FishWay, level2FishWay, level3FishWay, nonPlayableFishWay;  ///< each child is a waypoint
    std::vector<FishData> fishesData;
    std::vector<FishLevelData> fishesLevelData;
    std::vector<Ref<FishAi>> fishesAi;
    RoutineId spawning;
};

}  // namespace harvale
