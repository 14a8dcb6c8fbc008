#pragma once
/// Reminders about the player's farm, and when they come. One that is due first waits for its time:
///
///     if (check.isDue()) { ...wait check.seconds...; check.tell(isNewPlayer); }

#include <vector>

namespace harvale {

struct AssetInfo;

struct NudgeCheck {
    bool (*isDue)();
    double seconds;
    void (*tell)(bool isNewPlayer);  ///< shows the reminder, if it still makes sense by then
    bool waitsForFarmer = false;     ///< also waits until the farmer has nothing to do
};

extern const NudgeCheck noActivity, hungryAnimals;
extern const std::vector<NudgeCheck> checksForNewPlayers, checksForAll;

bool IsAnyActiveTasks();  ///< the farmer has something to do
int AccountAgeInMinutes();

// Reminders that come at once, after something has happened.
void PlacedAssetOnLand(const AssetInfo& placed);  ///< tells that a placed object can't be sold
void GotSomeGc();                                 ///< suggests selling HVX once there are 25
void AnimalHealthFeedPopup();                     ///< call after a feeding: warns when an animal is weak
/// Remembers that a new player has fed or harvested in his first days: the offer of more assets depends on it.
void SetTrigetToBuyMoreAssetsPopup(bool isFeeding);

}  // namespace harvale
