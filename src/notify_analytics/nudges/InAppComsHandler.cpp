#include "notify_analytics/nudges/InAppComsHandler.h"

#include "core/ports/Session.h"
#include "core/ports/ShownFarm.h"
#include "engine/ui/Pointer.h"
#include "farm/FarmEvents.h"
#include "notify_analytics/nudges/NudgeChecks.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/PlayerActions.h"

namespace harvale {
namespace {

constexpr double secondsUntilFarmIsKnown = 5, secondsBetweenLooksAtFarmer = 10;

}  // namespace

HARVALE_DEFINE_COMPONENT(InAppComsHandler, Component, isNewPlayer)

void InAppComsHandler::OnStart() {
    if (!AllAssetsData::exists()) return;  // no game data: this scene is about to be left
    Listen(*onPlayerAction, [](const CompletedAction& action) {
        if (action.what == PlayerAction::Fed) AnimalHealthFeedPopup();
    });
    if (!sessionPort.areActionPopupsEnabled()) return;
    ListenToPlayer();
    StartRoutine(StartUp());
}

// --- What waits for its time -----------------------------------------------------------------------------------------

/// Finds out whether the player is new, and starts the checks on his own farm.
Routine InAppComsHandler::StartUp() {
    co_await Seconds(secondsUntilFarmIsKnown);
    const int longestDays = AllAssetsData::instance()->launchData->settings.trial_assets_config.expiry;
    isNewPlayer = AccountAgeInMinutes() / (24 * 60) <= longestDays;
    if (shownFarm != FarmType::PLAYER_FARM) co_return;
    PlayerActionDone();
    RestartRoutine(animalFedCheck, Watch(&hungryAnimals));
    for (const NudgeCheck& check : checksForAll) StartRoutine(Watch(&check));
    if (!isNewPlayer) co_return;
    for (const NudgeCheck& check : checksForNewPlayers) StartRoutine(Watch(&check));
}

Routine InAppComsHandler::Watch(const NudgeCheck* check) {
    if (!check->isDue()) co_return;
    co_await Seconds(check->seconds);
    while (check->waitsForFarmer && IsAnyActiveTasks()) co_await Seconds(secondsBetweenLooksAtFarmer);
    co_await Until(&Pointer::IsResting);  // in an open news panel, the new row could take a tap meant for another
    check->tell(isNewPlayer);
}

// --- What the player does --------------------------------------------------------------------------------------------

void InAppComsHandler::ListenToPlayer() {
    Listen(*onPlayerAction, [this](const CompletedAction& action) { ActionIsDone(action); });
    Listen(farmEvents->onObjectPlaced, [this](const AssetInfo& placed) {
        PlayerActionDone();
        PlacedAssetOnLand(placed);
    });
    Listen(AllAssetsData::instance()->onBalanceSet, [](const std::string& assetId) {
        if (assetId == AssetIds::HVX) GotSomeGc();
    });
}

void InAppComsHandler::ActionIsDone(const CompletedAction& action) {
    const bool isFeeding = action.what == PlayerAction::Fed, isHarvest = action.what == PlayerAction::Harvested;
    if (!isFeeding && !isHarvest && action.what != PlayerAction::Sown && action.what != PlayerAction::Watered) return;
    if (isFeeding) RestartRoutine(animalFedCheck, Watch(&hungryAnimals));
    if (isNewPlayer && (isFeeding || isHarvest)) SetTrigetToBuyMoreAssetsPopup(isFeeding);
    PlayerActionDone();
}

bool InAppComsHandler::IsWaitingForIdlePlayer() {
    return exists() && Scheduler::Get().IsRunning(instance()->noActivityCheck);
}

/// Restarts the time after which an idle new player is led to the guide.
void InAppComsHandler::PlayerActionDone() {
    if (isNewPlayer) RestartRoutine(noActivityCheck, Watch(&noActivity));
}

}  // namespace harvale
