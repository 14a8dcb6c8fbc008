#pragma once
/// What the farm is reminded of, and when. Each check waits its time once it is due, and then looks again:
///
///     if (check.isDue()) { ...wait check.seconds...; check.tell(isNewPlayer); }

#include <vector>

namespace harvale {

struct AssetInfo;

struct NudgeCheck {
    bool (*isDue)();
    double seconds;
    void (*tell)(bool isNewPlayer);
    bool waitsForFarmer = false;  ///< not before he has nothing to do
};

extern const NudgeCheck noActivity, hungryAnimals;
extern const std::vector<NudgeCheck> checksForNewPlayers, checksForAll;

bool IsAnyActiveTasks();  ///< the farmer has something to do
int AccountAgeInMinutes();

// What is said at once, after something has happened.
void PlacedAssetOnLand(const AssetInfo& placed);  ///< it cannot be sold while it stands there
void GotSomeGc();                                 ///< there is enough HVX to sell some
void AnimalHealthFeedPopup();                     ///< after a feeding, once some animal is weak
/// What a new player harvests and feeds in the first days prepares the offer of more assets.
void SetTrigetToBuyMoreAssetsPopup(bool isFeeding);

}  // namespace harvale
