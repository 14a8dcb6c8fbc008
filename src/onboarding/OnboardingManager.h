#pragma once
/// Leads a new player through Rose's farm: five tasks, each a row of steps (OnboardingScript.h). Disabled on all other
/// farms.
///
/// `tutorialPort` reports what the player does. A step ends with the action that it waits for, or with a tap if it
/// waits for none. Progress is saved by task: a player who leaves has to begin the current task again.

#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"
#include "onboarding/GuidedStep.h"
#include "onboarding/LostHelp.h"
#include "onboarding/StepGoals.h"

namespace harvale {

class OnboardingManager : public SingletonMono<OnboardingManager> {
    HARVALE_COMPONENT(OnboardingManager)
public:
    bool isOnboarding = false;
    std::string username;

    /// Closes the greeting and begins the current task.
    void StartOnboarding();
    /// Begins the next task, or opens Rose's goodbye after the last one.
    void UpdateTaskList();
    /// Ends the current step, and begins the next one or completes the task.
    void EndInteraction();

    void HandleAction(TutorialAction action, const std::string& what);
    /// Call it when a screen of a `GuidedStep` begins. Highlights these elements.
    void BeginScreen(std::vector<PointedElements::Finder> points);
    void BackFromGuidedStep(const std::string& name);

    /// The current step; null while no task is running.
    const OnboardingInteraction* GetInteraction() const;

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    void ReadScript();
    void ShowGreeting();
    void PrepareTask();
    void InitInteraction();
    void PointOut(const OnboardingInteraction& step);
    void DisplayTaskCompleted();

    // Called in each frame
    void HearOfPanels();
    void ShowGoals();
    void PutHand(Spotlight::Goals& goals) const;
    void HelpWhenLost(bool isLost);
    bool MayAct() const;
    std::string AwaitedAction() const;

    std::string dialogueJson;  ///< file with the script
    Needed<GameObject> onboardingHolder;
    Needed<GameObject> introContent, welcomeBackIntroContent;
    std::vector<Ref<Button>> startBtns, signOutBtns;  ///< buttons of the two greetings
    /// Where the farmer stands when the tasks 1 to 4 begin, and after the last.
    std::vector<Vec3> onboardingModuleAvatarPositions;
    std::vector<Ref<GuidedStep>> guidedSteps;
    Needed<Spotlight> spotlight;

    std::vector<OnboardingTask> taskList;
    std::vector<TaskAssetBalance> balances;
    bool isTaskRunning = false;
    bool isStepDone = false;
    Ref<GuidedStep> walk;  // the current `GuidedStep`; null outside of one
    StepGoals goals;
    std::vector<std::string_view> openPanels;
    LostHelp help;
};

}  // namespace harvale
