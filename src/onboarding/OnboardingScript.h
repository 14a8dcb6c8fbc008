#pragma once
/// The tutorial's script: what Rose says step by step, what each step points at and ends with, and what the player has
/// when a task begins. `assets/configs/roseTutorial.json` holds it.

#include <string>
#include <vector>

#include "core/ports/Tutorial.h"
#include "engine/json/Fields.h"

namespace harvale {

HARVALE_ENUM(TutorialDeed, Tapped, Placed, Sown, Watered, Harvested, Fed, Collected, Opened, Closed, Chosen, Ordered)

/// "Harvested ocl", as the script writes what a step ends with.
std::string DeedText(TutorialDeed deed, const std::string& what);

/// One step. Its task and number are its identity.
struct OnboardingInteraction {
    int taskId = 0, interactionId = 0;
    std::string sentence;  ///< {0} is the player's first name, {1} and {2} the hours that corn and carrots take
    int characterIndex = 0;
    std::string characterReaction;         ///< the mood of who speaks; one with "C" is the player's own farmer
    std::string isUiInteraction;           ///< what happens besides (OnboardingConst.h)
    bool isGameObjectInteraction = false;  ///< it points at an object of the farm
    std::string assetId;                   ///< of that object, or of the card in the barn
    int assetState = 0;
    std::vector<std::string> points;  ///< elements of the interface that it points at, by their addresses
    std::string endsWith;             ///< a deed; without one the step ends with a tap anywhere

    HARVALE_RECORD(OnboardingInteraction, taskId, interactionId, sentence, characterIndex, characterReaction,
                   isUiInteraction, isGameObjectInteraction, assetId, assetState, points, endsWith)
};

struct OnboardingInteractions {
    std::vector<OnboardingInteraction> onboardinginteractions;
    HARVALE_RECORD(OnboardingInteractions, onboardinginteractions)
};

struct TaskAssetBalance {
    int taskId = 0;
    std::string id;
    int balance = 0;
    HARVALE_RECORD(TaskAssetBalance, taskId, id, balance)
};

struct TaskAssetBalances {
    std::vector<TaskAssetBalance> taskbasedassetcount;
    HARVALE_RECORD(TaskAssetBalances, taskbasedassetcount)
};

/// One after the other, from `currentInteractionIndex` on.
struct OnboardingTask {
    std::vector<OnboardingInteraction> interactionsList;
    size_t currentInteractionIndex = 0;

    bool IsComplete() const { return currentInteractionIndex >= interactionsList.size(); }
    /// Null when all are done.
    const OnboardingInteraction* GetInteraction() const {
        return IsComplete() ? nullptr : &interactionsList[currentInteractionIndex];
    }
};

/// The words that stand in the sentences as {0}, {1} and {2}. Any other brace stays as it is.
std::string FillSentence(std::string sentence, const std::vector<std::string>& words);

/// The steps of each task by their numbers. Of two entries with the same numbers the second counts.
std::vector<OnboardingTask> MakeTasks(const OnboardingInteractions& script, const std::vector<std::string>& words);

}  // namespace harvale
