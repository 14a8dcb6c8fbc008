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

bool IsFarmerBusy();
int AccountAgeInMinutes();

// What is said at once, after something has happened.
void RemindOfLocks(const AssetInfo& placed);
void TellOfMuchHvx();
void RemindOfHealth();
/// What a new player harvests and feeds in the first days prepares the offer of more assets.
void RememberDeed(bool isFeeding);

}  // namespace harvale
