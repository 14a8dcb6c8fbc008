#include "crops_animals/weeds/Weed.h"

#include "core/ports/Lobby.h"
#include "crops_animals/weeds/WeedsController.h"
#include "farm/avatar/AvatarAnimConst.h"
#include "farm/avatar/AvatarTask.h"
#include "server/HV_Requests.h"
#include "server/ShowFailure.h"
#include "server/records/Storages.h"
#include "session/AssetInfo.h"
#include "session/PlayerActions.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(Weed, Component, placementID, isReadyToHarvest, removalPointsHolder, statusCanvas)

void Weed::StartRemovingWeed() {
    if (!isReadyToHarvest) return;
    isReadyToHarvest = false;
    statusCanvas->ShowAction("clock");
    const Vec3 place = removalPointsHolder->Child(0)->transform.Position();
    AvatarTask::instance()->tasks.push_back({.targetTfm = object(),
                                             .targetPos = place,
                                             .actionDir = Normalized(transform().Position() - place),
                                             .animId = AvatarAnimConst::HARVESTING_ANIM,
                                             .action = [this] { Run(ClearWeedFromFarm()); }});
}

/// Leaves the lobby, as the farmer's find shows on the farm. After a failure, the server's list tells whether the weed
/// is gone.
Task<> Weed::ClearWeedFromFarm() {
    lobbyPort.leaveLobby();
    const AssetInfo where = GetComponent<PlacedAsset>()->info;
    const int id = placementID;
    auto reply = co_await HV_Requests::instance()->RequestRemoveWeeds(id);
    if (!reply.success && reply.isLoggedIn) {
        const bool hasGone = co_await WeedsController::HasGone(id);
        reply.success = hasGone;
    }
    if (reply.success) {
        const WeedRewardsData found = reply.result.value_or(WeedRewardsData());
        const bool isRewarded = found.reward;
        ReportAction({PlayerAction::WeedCleared, isRewarded ? found.asset_id : "",
                      isRewarded ? double(found.asset_amount) : 0, where});
        if (!HasObject()) co_return;
        WeedsController::instance()->OnWeedCleared(id);
        co_return GameObject::Destroy(Ref<GameObject>(object()));
    }
    ShowFailure(reply, "Weed Removing got failed. Try again..");
    if (!HasObject()) co_return;
    isReadyToHarvest = true;
    statusCanvas->ShowAction("");
}

}  // namespace harvale
