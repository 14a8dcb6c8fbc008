#include "crops_animals/sheds/AnimalShelter.h"

#include "analytics/AnalyticsManager.h"
#include "core/HV_Core.h"
#include "core/ports/SuperheroHouse.h"
#include "core/ports/Tutorial.h"
#include "crops_animals/Spending.h"
#include "engine/text/Text.h"
#include "farm/avatar/AvatarAnimConst.h"
#include "farm/avatar/AvatarTask.h"
#include "farm/placing/ObjectSaving.h"
#include "farm/scene/Barn.h"
#include "farm/scene/FarmSetup.h"
#include "server/HV_Requests.h"
#include "server/ShowFailure.h"
#include "server/records/Animals.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/LoadGameData.h"
#include "session/PlayerActions.h"
#include "session/practice/RoseFarmRequests.h"

namespace harvale {
namespace {

constexpr double secondsUntilCollected = 3, secondsForEachExtract = 1;
constexpr int iconsOfEachExtract = 5;

/// The first shed on the farm that passes the test.
template <class Test>
Ref<AnimalShelter> FindShed(Test test) {
    if (!FarmSetup::exists()) return {};
    for (const Ref<GameObject>& object : FarmSetup::instance()->GetShedObjects()) {
        const Ref<AnimalShelter> shed = object ? object->GetComponent<AnimalShelter>() : Ref<AnimalShelter>();
        if (shed && test(*shed)) return shed;
    }
    return {};
}

std::string WithoutBlanks(std::string name) {
    std::erase(name, ' ');
    return name;
}

}  // namespace

HARVALE_DEFINE_COMPONENT(AnimalShelter, Component, shelterId, isActivated, feedStatus, feedingPointsHolder,
                         statusCanvas, fedFx)

/// Does nothing on a visited farm, as the catalogue still lists the player's own animals.
void AnimalShelter::OnStart() {
    if (shownFarm == FarmType::COPLAYER_FARM) return;
    FarmSetup::instance()->AddShedObject(object());
    GetComponent<ObjectSaving>()->FindStoredPlace();
    GetComponent<ObjectSaving>()->ReturnToStoredPlace();
    if (!FindRecord()) return GameObject::Destroy(Ref<GameObject>(object()));
    if (shownFarm == FarmType::PLAYER_FARM && Info().type == AssetType::AnimalShelter) KeepPlace();
    updateShedStatus();
    Listen(AllAssetsData::instance()->onBalanceSet, [this](const std::string& assetId) { OnAnimalChanged(assetId); });
    Listen(AllAssetsData::instance()->onGrazingChanged,
           [this](const std::string& animalId, bool) { OnAnimalChanged(animalId); });
    Listen(LoadGameData::instance()->onRenewed, [this](FarmList list) {
        if (list == FarmList::Feedings && !isActivated) updateShedStatus();
        if (list == FarmList::Positions) GetComponent<ObjectSaving>()->FollowStoredPlace();
    });
    if (shelterId != AssetIds::SUPER_HERO_SHED_ID) return;
    Listen(*onEatingHeroesChanged, [this] {
        if (!isActivated) updateShedStatus();
    });
}

/// Finds the server's record by name: "Hen" for "Hen Shed". False when the record is disabled; a shed without a record
/// counts as enabled.
bool AnimalShelter::FindRecord() {
    const std::string name = Info().name, own = WithoutBlanks(name.substr(0, name.find(" Shed")));
    for (const AnimalShed& record : *AllAssetsData::instance()->animalSheds) {
        if (!EqualsIgnoreCase(WithoutBlanks(record.name), own)) continue;
        shelterId = record.id;
        return record.enabled;
    }
    return true;
}

/// Sends the shed's place to the server if the server doesn't have it yet, or if the terrain has changed.
void AnimalShelter::KeepPlace() const {
    if (Info().objectId == 0) return;  // the server doesn't store places of this kind
    const Ref<ObjectSaving> saving = GetComponent<ObjectSaving>();
    if (Info().positionId == 0)
        Run(saving->CreateObjPos());
    else if (!FarmSetup::CheckNewTerrainStatus())
        Run(saving->UpdateObjPos());
}

Ref<AnimalShelter> AnimalShelter::Find(int shelterId) {
    return FindShed([shelterId](const AnimalShelter& shed) { return shed.shelterId == shelterId; });
}

Ref<AnimalShelter> AnimalShelter::FindHungry() {
    return FindShed([](const AnimalShelter& shed) {
        const bool isWaiting = !shed.isActivated && shed.feedStatus != FeedStatus::FED;
        return isWaiting && shed.Info().type == AssetType::AnimalShelter;
    });
}

// --- Hunger ----------------------------------------------------------------------------------------------------------

/// Updates the shed's status when its animals change: the first hen of an empty shed is hungry at once.
void AnimalShelter::OnAnimalChanged(const std::string& assetId) {
    const Shared<AssetDetails> asset = AllAssetsData::instance()->GetAssetDetails(assetId);
    if (!isActivated && asset && asset->shedId == shelterId) updateShedStatus();
}

void AnimalShelter::updateShedStatus() {
    if (GetRequiredFeed(shelterId).empty()) return Show(FeedStatus::FED);
    Show(AllAssetsData::instance()->GetAnimalFeedData(shelterId) ? FeedStatus::FED : FeedStatus::HUNGRY);
}

Task<> AnimalShelter::RenewStatus() {
    co_await LoadGameData::instance()->Renew(FarmList::Feedings);
    if (HasObject() && !isActivated) updateShedStatus();
}

void AnimalShelter::Show(FeedStatus status) {
    feedStatus = status;
    constexpr const char* signs[] = {"", "feed", "clock", "alert"};
    statusCanvas->ShowAction(signs[size_t(status)]);
}

// --- Feeding ---------------------------------------------------------------------------------------------------------

void AnimalShelter::FeedAll() {
    if (isActivated || feedStatus == FeedStatus::FED) return;
    isActivated = true;
    Show(FeedStatus::FEEDING);
    const Vec3 place = feedingPointsHolder->Child(0)->transform.Position();
    AvatarTask::instance()->tasks.push_back({.targetTfm = object(),
                                             .targetPos = place,
                                             .actionDir = Normalized(transform().Position() - place),
                                             .animId = AvatarAnimConst::FEEDING_ANIM,
                                             .action = [this] { Run(AnimalFeedingRequest()); },
                                             .requiredEssentialsForTask = GetRequiredFeed(shelterId)});
}

Task<> AnimalShelter::AnimalFeedingRequest() {
    const AssetInfo where = Info();
    const int kinds = Needs().kinds;
    std::vector<HeldAmount> feed;
    for (const auto& [assetId, amount] : GetRequiredFeed(shelterId)) feed.emplace_back(assetId, amount.ToDouble());
    const bool isFed = co_await AskForFeeding();
    if (!isFed) {
        for (const HeldAmount& held : feed) held.GiveBack();
        if (!HasObject()) co_return;
        isActivated = false;
        co_return Show(FeedStatus::FEED_FAILED);
    }
    if (IsInTutorial()) tutorialPort.endTutorialStep(TutorialAction::Fed, where.id);
    ReportAction({PlayerAction::Fed, "", double(kinds), where});
    if (shownFarm == FarmType::PLAYER_FARM) AnalyticsManager::FeedingEvent(where.name);
    if (HasObject()) StartRoutine(CollectExtracts());
}

/// After a failure, the server's list of feedings tells whether the animals were fed.
Task<bool> AnimalShelter::AskForFeeding() {
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    const int shed = shelterId;
    if (shownFarm == FarmType::ROSE_FARM) {
        catalogue->AddAnimalFeedData(RoseFarmRequests::instance()->PutAnimalFeed(shed));
        co_return true;
    }
    const auto reply = co_await HV_Requests::instance()->AnimalFeeding(shed);
    bool isFed = reply.success && reply.result && reply.result->animalFeed.shed == shed;
    if (isFed) {
        catalogue->AddAnimalFeedData(reply.result->animalFeed);
    } else if (reply.isLoggedIn) {
        const bool isKnown = co_await LoadGameData::instance()->Renew(FarmList::Feedings);
        co_await LoadGameData::instance()->ReloadAssetsBalance();
        isFed = isKnown && catalogue->GetAnimalFeedData(shed);
    }
    if (reply.isLoggedIn) Run(catalogue->RefetchAnimalHealth());
    if (!isFed) ShowFailure(reply.success ? Response::Failure() : Response(reply));
    co_return isFed;
}

/// Lets the goods fly to the barn. This is only an animation: the goods themselves come with the balances.
Routine AnimalShelter::CollectExtracts() {
    updateShedStatus();
    fedFx->Play();
    StartRoutine(HV_Core::RequestWobble(object(), 1));
    co_await RealSeconds(secondsUntilCollected);
    const std::vector<std::string> extracts = Needs().extracts;
    for (const std::string& extract : extracts) {
        Barn::AnimateDelivery(object(), extract, iconsOfEachExtract, 2);
        co_await RealSeconds(secondsForEachExtract);
    }
    fedFx->Stop();
    StartRoutine(HV_Core::RequestWobble(object(), 1));
    isActivated = false;
}

}  // namespace harvale
