/*
 * Tracks what waits in one producer and runs the farmer's visit that empties it. The amount isn't
 * added up frame by frame: FillFrom stores the moment at which the producer would have been empty,
 * and the clock gives the rest. Server records, changed unit counts and finished collects all pass
 * through FillFrom. A request only queues a chore; its action later checks the cost again, has
 * StorageStructManager collect and starts the count from zero.
 */
#include "production/producers/StorageStructure.h"

#include "core/PopupPanel.h"
#include "core/ports/ShownFarm.h"
#include "core/ports/Tutorial.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "farm/avatar/AvatarAnimConst.h"
#include "farm/avatar/AvatarTask.h"
#include "farm/placing/ObjectSaving.h"
#include "farm/scene/Barn.h"
#include "farm/scene/FarmSetup.h"
#include "production/producers/CollectCost.h"
#include "production/producers/StorageStructManager.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"

namespace harvale {
namespace {

constexpr int iconsToBarn = 10;

/// The farmer's animations for collecting from each producer. One of the two is chosen at random.
struct CollectAnim {
    std::string_view producer;
    const char *usual, *other;
};
using Anim = AvatarAnimConst;
// Where both names are the same, the random choice changes nothing.
constexpr CollectAnim collectAnims[] = {
    {AssetIds::SMALL_WELL, Anim::SMALLWELL_SWITCH_ON_ANIM, Anim::SMALLWELL_SWITCH_ON_SUPRISE_ANIM},
    {AssetIds::WELL_LEVEL_1, Anim::WELL_SWITCH_ON_ANIM, Anim::WELL_SWITCH_ON_ANIM},
    {AssetIds::LAKE, Anim::LAKE_SWITCH_ON_ANIM, Anim::LAKE_SWITCH_ON_ANIM},
    {AssetIds::SOLAR_PANEL_100W, Anim::SOLAR_PANEL_SWITCH_ON_ANIM, Anim::SOLAR_PANEL_SWITCH_ON_HEAD_TURN_ANIM},
    {AssetIds::WIND_TURBINE_1KW, Anim::WIND_TURBINE_SWITCH_ON_ANIM, Anim::WIND_TURBINE_SWITCH_ON_HEAD_TURN_ANIM},
};

/// True for producers of power when the game must not count by itself, but only show the server's amounts.
bool IsStorageProduceStop(const std::string& producer) {
    const Shared<LaunchData> launchData = AllAssetsData::instance()->launchData;
    const bool makesPower = producer == AssetIds::SOLAR_PANEL_100W || producer == AssetIds::WIND_TURBINE_1KW;
    // Producers of water give false whatever the setting says, and the launch data is only read
    // for the two producers of power.
    return makesPower && launchData->settings.show_next_produce_at != 1;
}

}  // namespace

HARVALE_DEFINE_COMPONENT(StorageStructure, Component, deployedCount, collectingPtsHolder)

void StorageStructure::OnStart() {
    // Leaves before the object is added to the farm's storage objects, so nothing below runs on
    // such a farm.
    if (shownFarm == FarmType::COPLAYER_FARM) return SetEnabled(false);
    anim = GetComponent<ProducerAnim>();
    FarmSetup::instance()->AddStorageObject(object());
    // Starts with the rule alone, so that it is at hand before the server's amounts have come.
    if (const Maybe<Storage> rule = AllAssetsData::instance()->GetStorageById(Info().id))
        record = StorageCollect{.storage = *rule};
    GetComponent<ObjectSaving>()->FindStoredPlace();
    GetComponent<ObjectSaving>()->ReturnToStoredPlace();
    deployedCount = AllAssetsData::instance()->GetDeployedCount(Info().id);
    anim->ShowUnits(deployedCount);
    // The server's reply may have come before this building started, when the manager had no
    // building to hand it to.
    if (const Maybe<StorageCollect> stored = StorageStructManager::instance()->GetStorage(Info().id))
        UpdateStorage(*stored);
}

// --- Units -----------------------------------------------------------------------------------------------------------

/// Keeps the amount that waits: with a unit more or less, only the room for it changes.
void StorageStructure::UpdateDeployedCount() {
    GetComponent<ObjectSaving>()->FollowStoredPlace();
    // Must be read before the count changes: while the producer fills, Waiting multiplies the
    // progress by the capacity, and the new capacity would alter the amount.
    const float amount = Waiting();
    deployedCount = AllAssetsData::instance()->GetDeployedCount(Info().id);
    anim->ShowUnits(deployedCount);
    FillFrom(amount);
}

// --- Filling ---------------------------------------------------------------------------------------------------------

void StorageStructure::UpdateStorage(const StorageCollect& stored) {
    record = stored;
    // The count is brought up to date before FillFrom, which works with the capacity.
    deployedCount = AllAssetsData::instance()->GetDeployedCount(Info().id);
    FillFrom(stored.collectedAmount);
}

/// Counts on from this amount. The time until full is that of the whole batches that fit: room for a part of a batch
/// takes no more time.
void StorageStructure::FillFrom(float amount) {
    if (!record) return;
    record->collectedAmount = amount;
    const Storage& rule = record->storage;
    const double batchSeconds = rule.produceTime * 60.0;
    const bool canFill = rule.produceQty > 0 && !IsStorageProduceStop(Info().id);
    // With room for 50, batches of 20 and 10 minutes a batch, two whole batches fit, which makes
    // 1200 seconds. A time of 0 means that the game doesn't count by itself.
    secondsToFill = canFill ? batchSeconds * (GetCapacity() / rule.produceQty) : 0;
    // Moves the start into the past by the time that the amount stands for: 10 units, at 20 per
    // batch of 600 seconds, put it 300 seconds back.
    if (canFill) emptySince = Clock::Get().RealSeconds() - amount / rule.produceQty * batchSeconds;
    ShowWork();
}

float StorageStructure::Progress() const {
    // The clamp stops the count at full, however long the player stays away. Without a time to
    // fill, the share comes from the last recorded amount instead.
    if (secondsToFill > 0) return Clamp01(float((Clock::Get().RealSeconds() - emptySince) / secondsToFill));
    return GetCapacity() > 0 ? Clamp01(record->collectedAmount / float(GetCapacity())) : 0;
}

float StorageStructure::Waiting() const {
    if (secondsToFill > 0) return Progress() * float(GetCapacity());
    return record ? record->collectedAmount : 0;
}

int StorageStructure::GetCollectedAmount() const {
    constexpr float clockError = 1e-3F;  // rounding must not cost a whole unit
    // 6.9995 counts as 7, while 6.99 stays 6.
    return int(std::floor(Waiting() + clockError));
}

void StorageStructure::OnFrame() {
    anim->ShowFill(Progress());
    // The lamps follow each frame, but the working state only needs a change when the producer
    // becomes full or stops being full.
    if (isShownFull != IsFull()) ShowWork();
}

void StorageStructure::ShowWork() {
    anim->SetWorking(secondsToFill > 0 && !IsFull());
    // The exchange stores the new state and yields the old one, so the sparks are started or
    // stopped only on a change.
    if (std::exchange(isShownFull, IsFull()) != IsFull()) anim->SetFull(IsFull());
}

// --- Collecting ------------------------------------------------------------------------------------------------------

const char* StorageStructure::GetAvatarCollectAnim() const {
    const auto found = std::find_if(std::begin(collectAnims), std::end(collectAnims),
                                    [&](const CollectAnim& each) { return each.producer == Info().id; });
    // A producer that isn't in the table gets the small well's animation.
    if (found == std::end(collectAnims)) return Anim::SMALLWELL_SWITCH_ON_ANIM;
    return Random::Shared().Range(0, 2) == 0 ? found->usual : found->other;
}

void StorageStructure::RequestCollectResources() {
    // The flag stays set from the request through the farmer's walk to the server's reply, so a
    // second chore can't be queued for the same amount. Collect clears it.
    if (isCollectingResources) {
        PopupPanel::ShowToast("Wait, collecting resource is already in progress");
        return;
    }
    isCollectingResources = true;
    // The first child is the point the farmer goes to, and the second gives the direction he faces
    // there.
    const Vec3 place = collectingPtsHolder->Child(0)->transform.Position();
    ActionModule chore{.targetTfm = object(),
                       .targetPos = place,
                       .actionDir = Normalized(collectingPtsHolder->Child(1)->transform.Position() - place),
                       .animId = GetAvatarCollectAnim(),
                       .avatarSyncParallelAnimAction = [this] { CollectAnimSyncAction(); }};
    const Maybe<CollectCost> cost = CollectCost::Of(Info().id, GetCollectedAmount());
    if (cost) chore.requiredEssentialsForTask = {{cost->assetId, cost->amount}};
    // The amount is copied into the action, as the local cost is gone when the farmer arrives.
    // Collect needs it to know what he already carries.
    chore.action = [this, taken = cost ? cost->amount : Decimal()] { Run(Collect(taken)); };
    AvatarTask::instance()->tasks.push_back(std::move(chore));
}

/// Starts the building's animation. On the practice farm, also sets the balance to what is collected: no server does it
/// there.
void StorageStructure::CollectAnimSyncAction() {
    anim->Operate();
    if (shownFarm != FarmType::ROSE_FARM) return;
    AllAssetsData::instance()->updateAssetBalance(record->storage.produceAsset, GetCollectedAmount(), 0);
    if (IsInTutorial()) tutorialPort.endTutorialStep(TutorialAction::Collected, Info().id);
}

/// Checks the cost again, as more has come in while the farmer walked.
Task<> StorageStructure::Collect(Decimal taken) {
    const Maybe<CollectCost> cost = CollectCost::Of(Info().id, GetCollectedAmount());
    // If 20 units cost 10 at the request and 24 cost 12 on arrival, only the further 2 must be
    // covered.
    if (cost && !cost->IsCovered(taken)) {
        // Cleared before the offer, or each later request would be turned away as still in
        // progress.
        isCollectingResources = false;
        co_return cost->OfferToBuy(Info().id);
    }
    // Copied, because a load that arrives during the wait may replace the record.
    const Storage rule = record->storage;
    const bool isCollected =
        co_await StorageStructManager::instance()->CollectResources(Info(), rule, GetCollectedAmount());
    // The building may have gone during the wait, and its members must not be touched then.
    if (!HasObject()) co_return;
    isCollectingResources = false;
    // The manager has already told the player, and the amount stays as it is.
    if (!isCollected) co_return;
    Barn::AnimateDelivery(object(), rule.produceAsset, iconsToBarn);
    // Counts from zero at once instead of waiting for the next load.
    FillFrom(0);
}

}  // namespace harvale
