#pragma once
/// A shed of the own or the practice farm, or the superhero house. Its animals get hungry every day; the farmer feeds
/// them, and their goods fly to the barn.
///
///     if (shed->GetFeedStatus() == AnimalShelter::FeedStatus::HUNGRY) shed->FeedAll();

#include "crops_animals/sheds/ShedKind.h"
#include "crops_animals/sheds/ShedNeeds.h"
#include "farm/placing/SceneBuilding.h"
#include "farm/scenery/FarmMark.h"
#include "session/AssetInfo.h"

namespace harvale {

struct AnimalFeeding;
template <class T>
struct ResponseOf;

class AnimalShelter : public SceneBuilding {
    HARVALE_COMPONENT(AnimalShelter)
public:
    enum class FeedStatus { FED, HUNGRY, FEEDING, FEED_FAILED };
    FeedStatus GetFeedStatus() const { return feedStatus; }

    int shelterId = 0;         ///< an `AnimalShed::id`
    bool isActivated = false;  ///< from the order to feed until the goods have flown

    /// Nothing while it is under way.
    void FeedAll();
    /// Whatever the server says of its last feeding.
    void updateShedStatus();
    ShedCount Count() const { return CountAnimals(shelterId); }
    const AssetInfo& Info() const { return GetComponent<PlacedAsset>()->info; }

protected:
    void OnStart() override;

private:
    void FindRecord();
    void Show(FeedStatus status);
    Task<> AnimalFeedingRequest();
    Task<bool> AskForFeeding();
    Routine CollectExtracts();
    Routine GetHungryLater();

    Needed<GameObject> feedingPointsHolder;  ///< the farmer stands on its first child
    Needed<FarmMark> statusCanvas;
    FeedStatus feedStatus = FeedStatus::FED;
    RoutineId hunger;
};
HARVALE_ENUM(AnimalShelter::FeedStatus, FED, HUNGRY, FEEDING, FEED_FAILED)

}  // namespace harvale
