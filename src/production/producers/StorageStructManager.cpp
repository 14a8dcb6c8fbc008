/*
 * Keeps the server's latest record of each producer and hands it to the building. A loaded farm, a
 * placed or returned unit and a renewed list of positions each start a Refresh, whose reply passes
 * through Take. CollectResources asks the server to collect and, if that isn't confirmed, loads
 * the amounts to judge what happened. Loads and collects share one counter, which tells whether a
 * reply is older than a collect.
 */
#include "production/producers/StorageStructManager.h"

#include "core/PopupPanel.h"
#include "farm/FarmEvents.h"
#include "farm/placing/ObjectSaving.h"
#include "farm/scene/FarmSetup.h"
#include "farm/scene/GameManager.h"
#include "server/HV_Requests.h"
#include "server/ShowFailure.h"
#include "session/AllAssetsData.h"
#include "session/DetailsOf.h"
#include "session/LoadGameData.h"
#include "session/PlayerActions.h"

namespace harvale {
namespace {

Task<> TellRefusal(Task<Response> change) {
    const Response reply = co_await change;
    if (!reply.success) ShowFailure(reply);
}

/// Guesses after a lost reply whether the server has collected: as a collect takes everything, less than half must be
/// left.
bool IsLikelyCollected(const StorageCollect& now, int amountBefore) {
    // Of 40 before, 15 left count as collected, but 20 don't. The remainder needn't be zero, as
    // production may have gone on meanwhile. With 0 before, 0 left doesn't count as collected.
    return now.collectedAmount * 2 < float(amountBefore);
}

}  // namespace

HARVALE_DEFINE_COMPONENT(StorageStructManager, Component)

void StorageStructManager::OnStart() {
    Listen(FarmSetup::onFarmLoaded, [this] { UpdateStoragesAsync(); });
    const auto follow = [this](const AssetInfo& unit) {
        const Ref<StorageStructure> structure = FindStructure(unit.id);
        // Other objects than producers are placed and sent back too; they have no structure here
        // and are passed over.
        if (!structure) return;
        structure->UpdateDeployedCount();
        UpdateStoragesAsync();
    };
    Listen(farmEvents->onObjectPlaced, follow);
    Listen(farmEvents->onObjectSentBack, follow);
    Listen(LoadGameData::instance()->onRenewed, [this](FarmList list) {
        if (list == FarmList::Positions) CountUnitsAnew();
    });
}

void StorageStructManager::CountUnitsAnew() {
    if (!FarmSetup::exists()) return;  // the player visits another farm
    for (const Ref<GameObject>& object : FarmSetup::instance()->GetStorageObjects()) {
        const Ref<StorageStructure> structure = object ? object->GetComponent<StorageStructure>() : nullptr;
        if (structure) structure->UpdateDeployedCount();
    }
    UpdateStoragesAsync();
}

Ref<StorageStructure> StorageStructManager::FindStructure(const std::string& assetId) {
    if (!FarmSetup::exists()) return {};
    for (const Ref<GameObject>& object : FarmSetup::instance()->GetStorageObjects()) {
        const Ref<StorageStructure> structure = object ? object->GetComponent<StorageStructure>() : nullptr;
        if (structure && structure->Info().id == assetId) return structure;
    }
    return {};
}

// --- What waits in them ----------------------------------------------------------------------------------------------

Maybe<StorageCollect> StorageStructManager::GetStorage(const std::string& assetId) const {
    const auto found = storageDic.find(assetId);
    return found == storageDic.end() ? Maybe<StorageCollect>() : Maybe<StorageCollect>(found->second);
}

Task<bool> StorageStructManager::Refresh() {
    // Numbered before the request goes out, so that a collect confirmed during the wait gets a
    // higher number than this load.
    const int number = ++lastNumber;
    const auto reply = co_await HV_Requests::instance()->GetStorageData();
    if (!reply.success || !reply.result) {
        Log::Warning("Get storage data failed!");
        co_return false;
    }
    // If loads 3 and 4 are under way and 4 is answered first, reply 3 is dropped. That is still a
    // success, as newer amounts are known.
    if (number < lastAnswered) co_return true;
    lastAnswered = number;
    for (const StorageCollect& stored : reply.result->storageCollects) Take(stored, number);
    co_return true;
}

/// Retries each minute. Otherwise the game would go on showing, and pricing, what was collected already.
Routine StorageStructManager::RefreshUntilKnown() {
    bool isKnown = false;
    while (!isKnown) {
        // The wait comes first, because the caller has just tried in vain.
        co_await Seconds(60);
        isKnown = co_await Refresh();
    }
}

void StorageStructManager::Take(const StorageCollect& stored, int asked) {
    const std::string& producer = stored.storage.srcAsset;
    // Load 5 that arrives after collect 6 still holds the amount from before the collect, so it is
    // ignored for this producer. Others in the same reply are still taken.
    if (collectedAt[producer] > asked) return;
    storageDic[producer] = stored;
    // Without a building the record is still kept: StorageStructure asks for it when it starts.
    if (const Ref<StorageStructure> structure = FindStructure(producer)) structure->UpdateStorage(stored);
}

// Takes its arguments by value, since it goes on after waits during which the caller's own objects
// may change or go.
Task<bool> StorageStructManager::CollectResources(AssetInfo producer, Storage rule, int amount) {
    const Response reply = co_await HV_Requests::instance()->CollectStorage(rule.id);
    bool isCollected = reply.success;
    std::string failure = "Failed to collect resources from " + DetailsOf(producer.id)->name;
    if (!isCollected && reply.isLoggedIn) {
        const bool isKnown = co_await Refresh();
        const Maybe<StorageCollect> now = GetStorage(producer.id);
        // An answered refusal stays a failure whatever the amounts say. Only a lost reply is
        // judged by what is left, and only if the load brought fresh amounts.
        isCollected = !reply.isAnswered && isKnown && now && IsLikelyCollected(*now, amount);
        if (!reply.isAnswered && !isKnown)
            failure = "No answer came. It may have been collected all the same: look at it again in a minute.";
        // The component may have gone during the waits. Restarting the one routine keeps several
        // failures from leaving several loops behind.
        if (!isKnown && HasObject()) RestartRoutine(refreshing, RefreshUntilKnown());
    }
    if (isCollected) {
        // Takes its number after the confirmation, so that each load begun before it has a lower
        // one and can't bring the old amount back.
        collectedAt[producer.id] = ++lastNumber;
        ReportAction({PlayerAction::Collected, rule.produceAsset, double(amount), producer});
    } else {
        PopupPanel::ShowToast(failure, PopupMessageType::FAILURE);
    }
    co_return isCollected;
}

// --- Units -----------------------------------------------------------------------------------------------------------

namespace {

/// Finds where to save a change of the producer's units. None while the last change is still being saved: the player is
/// asked to wait then.
Ref<ObjectSaving> FindFree(const AssetInfo& producer) {
    // An empty result has three causes: no building, no ObjectSaving on it, or a save under way.
    // Only the last one shows a toast.
    const Ref<StorageStructure> structure = StorageStructManager::FindStructure(producer.id);
    const Ref<ObjectSaving> saving = structure ? structure->GetComponent<ObjectSaving>() : nullptr;
    if (!saving || !saving->IsBusy()) return saving;
    PopupPanel::ShowToast("Wait, the last change is still being saved");
    return {};
}

}  // namespace

void StorageStructManager::DeployStructure(const AssetInfo& producer) {
    const Ref<ObjectSaving> saving = FindFree(producer);
    if (!saving) return;
    GameManager::instance()->FocusCameraPos(saving->transform().Position(), true);
    Run(TellRefusal(saving->AddUnit()));
}

void StorageStructManager::RemoveStructure(const AssetInfo& producer) {
    const Ref<ObjectSaving> saving = FindFree(producer);
    const std::vector<AssetInfo> units = AllAssetsData::instance()->GetSpecificAssetsDataOnLand(producer.id);
    // Without a unit there is no last one to read below.
    if (!saving || units.empty()) return;
    // Takes the last unit back, not the first: the building stands at the place of the first.
    Run(TellRefusal(saving->RemoveUnit(units.back().positionId)));
}

}  // namespace harvale
