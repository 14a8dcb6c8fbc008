#pragma once
/// A shed of the own or the practice farm, or the superhero house. Its animals get hungry every day; the farmer feeds
/// them, and their goods fly to the barn.
///
///     if (shed->GetFeedStatus() == AnimalShelter::FeedStatus::HUNGRY) shed->FeedAll();

#include "crops_animals/sheds/ShedKind.h"
#include "crops_animals/sheds/ShedNeeds.h"
#include "engine/world/ParticleSystem.h"
#include "farm/scenery/FarmMark.h"
#include "session/AssetInfo.h"

namespace harvale {

struct AnimalFeeding;
template <class T>
struct ResponseOf;

class AnimalShelter : public Component {
    HARVALE_COMPONENT(AnimalShelter)
public:
    enum class FeedStatus { FED, HUNGRY, FEEDING, FEED_FAILED };
    FeedStatus GetFeedStatus() const { return feedStatus; }

    /// Null on a farm without that shed, and on visited farms.
    static Ref<AnimalShelter> Find(int shelterId);
    /// The first shed of the farm whose animals wait for their feed. The superhero house doesn't count.
    static Ref<AnimalShelter> FindHungry();

    int shelterId = 0;         ///< an `AnimalShed::id`
    bool isActivated = false;  ///< true from the order to feed until the goods have flown or the feeding has failed

    /// Does nothing when the animals are fed, or while a feeding is under way.
    void FeedAll();
    /// Sets the status to fed if the catalogue knows of a feeding or no animal needs feed, else to hungry.
    void updateShedStatus();
    /// Reloads the feedings from the server, then updates the status.
    Task<> RenewStatus();
    ShedNeeds Needs() const { return ShedNeeds::Of(shelterId); }
    const AssetInfo& Info() const { return GetComponent<PlacedAsset>()->info; }

protected:
    void OnStart() override;

private:
    bool FindRecord();
    void KeepPlace() const;
    void OnAnimalChanged(const std::string& assetId);
    void Show(FeedStatus status);
    Task<> AnimalFeedingRequest();
    Task<bool> AskForFeeding();
    Routine CollectExtracts();

    Needed<GameObject> feedingPointsHolder;  ///< the farmer stands on its first child
    Needed<FarmMark> statusCanvas;
    Needed<ParticleSystem> fedFx;
    FeedStatus feedStatus = FeedStatus::FED;
};
HARVALE_ENUM(AnimalShelter::FeedStatus, FED, HUNGRY, FEEDING, FEED_FAILED)

}  // namespace harvale
