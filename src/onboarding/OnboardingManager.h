#pragma once
/// Leads a new player through Rose's farm: five tasks, each a row of steps (OnboardingScript.h). On all other farms it
/// rests.
///
/// What the player does comes through `tutorialPort`; only what the running step waits for ends it. His progress counts
/// in whole tasks: whoever leaves begins the running one again.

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

    /// The player has read the greeting: the running task begins.
    void StartOnboarding();
    /// Begins the next task, or closes the tutorial after the last one.
    void UpdateTaskList();
    /// The running step is done.
    void EndInteraction();

    void TakeDeed(TutorialDeed deed, const std::string& what);
    /// A screen of the guided walk that is under way begins, and points at these elements.
    void BeginScreen(std::vector<PointedElements::Finder> points);
    void BackFromGuidedStep(const std::string& name);

    /// Null while no task runs.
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

    // What goes on in each frame
    void HearOfPanels();
    void ShowGoals();
    void PutHand(Spotlight::Goals& goals) const;
    void HelpWhenLost(bool isLost);
    bool MayAct() const;
    std::string AwaitedDeed() const;

    std::string dialogueJson;  ///< file with the script
    Needed<GameObject> onboardingHolder;
    Needed<GameObject> introContent, welcomeBackIntroContent;
    std::vector<Ref<Button>> startBtns, signOutBtns;  ///< of the two greetings
    /// Where the farmer stands when the tasks 1 to 4 begin, and after the last.
    std::vector<Vec3> onboardingModuleAvatarPositions;
    std::vector<Ref<GuidedStep>> guidedSteps;
    Needed<Spotlight> spotlight;

    std::vector<OnboardingTask> taskList;
    std::vector<TaskAssetBalance> balances;
    bool isTaskRunning = false;
    bool isStepDone = false;
    Ref<GuidedStep> walk;  // under way
    StepGoals goals;
    std::vector<std::string_view> openPanels;
    LostHelp help;
};

}  // namespace harvale
