#pragma once
/// The tutorial's script: what Rose says step by step, what each step points at and ends with, and what the player has
/// when a task begins. `assets/configs/roseTutorial.json` holds it.

#include <string>
#include <vector>

#include "core/ports/Tutorial.h"
#include "engine/json/Fields.h"

namespace harvale {

HARVALE_ENUM(TutorialAction, Tapped, Placed, Sown, Watered, Harvested, Fed, Collected, Opened, Closed, Chosen, Ordered)

/// The player's action as the script writes it: "Harvested ocl".
std::string ActionText(TutorialAction action, const std::string& what);

/// One step, identified by `taskId` and `interactionId`.
struct OnboardingInteraction {
    int taskId = 0, interactionId = 0;
    std::string sentence;  ///< {0} is the player's first name, {1} and {2} the hours that corn and carrots take
    int characterIndex = 0;
    std::string characterReaction;         ///< mood of the speaker; begins with "C" for the player's own farmer
    std::string isUiInteraction;           ///< what the step does with the interface (OnboardingConst.h)
    bool isGameObjectInteraction = false;  ///< the step points at an object of the farm
    std::string assetId;                   ///< id of the asset on the farm or in the barn that the step points at
    int assetState = 0;
    std::vector<std::string> points;  ///< addresses of the elements that the step points at
    std::string endsWith;             ///< the player's action that ends the step; without one, a tap anywhere does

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

/// The steps of a task, one after the other. `currentInteractionIndex` is the current one.
struct OnboardingTask {
    std::vector<OnboardingInteraction> interactionsList;
    size_t currentInteractionIndex = 0;

    bool IsComplete() const { return currentInteractionIndex >= interactionsList.size(); }
    /// The current step; null when all are done.
    const OnboardingInteraction* GetInteraction() const {
        return IsComplete() ? nullptr : &interactionsList[currentInteractionIndex];
    }
};

/// Replaces {0}, {1} and {2} in a sentence by the words. Any other brace stays as it is.
std::string FillSentence(std::string sentence, const std::vector<std::string>& words);

/// The steps of each task, in order. Of two entries with the same `taskId` and `interactionId`, the second counts.
std::vector<OnboardingTask> MakeTasks(const OnboardingInteractions& script, const std::vector<std::string>& words);

}  // namespace harvale
