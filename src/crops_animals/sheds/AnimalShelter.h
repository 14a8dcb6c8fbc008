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

    /// None on a farm without it.
    static Ref<AnimalShelter> Find(int shelterId);
    /// The first one whose animals wait for their feed, in the order in which the sheds stand in the list.
    static Ref<AnimalShelter> FindHungry();

    int shelterId = 0;         ///< an `AnimalShed::id`
    bool isActivated = false;  ///< from the order to feed until the goods have flown

    /// Nothing while it is under way.
    void FeedAll();
    /// By the last feeding that the catalogue knows.
    void updateShedStatus();
    /// Asks the server for the feedings first.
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
