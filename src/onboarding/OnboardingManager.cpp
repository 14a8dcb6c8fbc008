#include "onboarding/OnboardingManager.h"

#include <algorithm>

#include "analytics/AnalyticsManager.h"
#include "core/PanelRegistry.h"
#include "core/constants/PanelNames.h"
#include "core/ports/Crops.h"
#include "core/ports/ShownFarm.h"
#include "crops_animals/crops/CarriedTool.h"
#include "crops_animals/crops/CropHint.h"
#include "economy/barn/InventoryAssetCard.h"
#include "economy/barn/InventoryPanelUi.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "engine/text/Numbers.h"
#include "farm/avatar/Avatar.h"
#include "farm/avatar/AvatarTask.h"
#include "farm/camera/CamMovement.h"
#include "farm/placing/AssetOptionsUi.h"
#include "farm/scene/GameManager.h"
#include "hud/AskToSignOut.h"
#include "hud/FloatingUIHandler.h"
#include "hud/Lift.h"
#include "hud/PortfolioUi.h"
#include "onboarding/ClaimRewardScreen.h"
#include "onboarding/InterfaceSteps.h"
#include "onboarding/OnboardingConst.h"
#include "onboarding/OnboardingLevels.h"
#include "onboarding/OnboardingSuccessScreen.h"
#include "onboarding/OnboardingUIEvents.h"
#include "onboarding/RoseFarmTargets.h"
#include "production/producers/StorageStructure.h"
#include "server/records/Account.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/FarmInit.h"
#include "session/KeyedList.h"
#include "session/LoadGameData.h"

namespace harvale {
namespace {

/// Fills or empties the well, as the task needs it.
void FillWell(bool isFull) {
    const Ref<GameObject> object = RoseFarmTargets::GetStorageGameObjectByID(AssetIds::WELL_LEVEL_1);
    const Ref<StorageStructure> well = object ? object->GetComponent<StorageStructure>() : Ref<StorageStructure>();
    if (!well || !well->GetStorageCollect()) return;
    StorageCollect filled = *well->GetStorageCollect();
    filled.collectedAmount = isFull ? float(well->GetCapacity()) : 0;
    well->UpdateStorage(filled);
}

std::string FirstName() {
    const Shared<UserProfile> profile = LoadGameData::instance()->GetUserProfile();
    return profile && !profile->profiles.empty() ? profile->profiles.front().first_name : "";
}

std::string HoursOf(const std::string& seed) {
    const auto& rules = AllAssetsData::instance()->launchData->cropConfigV2.landCrops;
    const auto* rule = FindBy(rules, &LandCropsConfig::srcAsset, seed);
    return rule ? NumberText(rule->harvestTime) : "";
}

Ref<GameObject> CardInBarn(const std::string& assetId) {
    for (const Ref<InventoryAssetCard>& card :
         InventoryPanelUi::instance()->object().GetComponentsInChildren<InventoryAssetCard>()) {
        if (card->AssetId() == assetId) return card->object();
    }
    return {};
}

}  // namespace

HARVALE_DEFINE_COMPONENT(OnboardingManager, Component, isOnboarding, dialogueJson, onboardingHolder, introContent,
                         welcomeBackIntroContent, startBtns, signOutBtns, onboardingModuleAvatarPositions, guidedSteps,
                         spotlight)

// --- Beginning -------------------------------------------------------------------------------------------------------

void OnboardingManager::OnStart() {
    isOnboarding = shownFarm == FarmType::ROSE_FARM && LoadGameData::exists();
    if (!isOnboarding) return SetEnabled(false);
    onboardingHolder->SetActive(true);
    FloatingUIHandler::instance()->DisableFloatingPanel();
    OnboardingUIEvents::instance()->onTapToContinue.Add(
        [this] { walk ? walk->NextScreen() : OnboardingUIEvents::instance()->NextInteraction(); });
    for (const Ref<Button>& button : startBtns) button->onClick.Add([this] { StartOnboarding(); });
    // Lets the player sign out: Rose's farm has no menu, and another player may share the device.
    for (size_t i = 0; i < signOutBtns.size(); ++i)
        signOutBtns[i]->onClick.Add([this, i] { return AskToSignOut(startBtns[i]); });
    for (GameObject* bright : {&CropHint::instance()->object(), &CarriedTool::instance()->object()})
        LiftElement(*bright);
    username = FirstName();
    OnboardingLevels::Begin(FarmInit::currentTaskIndex);
    ReadScript();
    ShowGreeting();
}

void OnboardingManager::ReadScript() {
    std::string problem;
    const auto script = JsonValue::Parse(ReadFile(dialogueJson).value_or(""), &problem);
    if (!script) return Log::Error("No tutorial in {}: {}", dialogueJson, problem);
    const std::vector<std::string> words{username, HoursOf(AssetIds::CORN_SEEDS), HoursOf(AssetIds::CARROT_SEEDS)};
    taskList = MakeTasks(DecodeMapping<OnboardingInteractions>(*script).value_or(OnboardingInteractions()), words);
    balances = DecodeMapping<TaskAssetBalances>(*script).value_or(TaskAssetBalances()).taskbasedassetcount;
}

void OnboardingManager::ShowGreeting() {
    const bool isFirstVisit = FarmInit::currentTaskIndex == OnboardingTaskIndex::ONBOARDING_INTRO_TASK;
    introContent->SetActive(isFirstVisit);
    welcomeBackIntroContent->SetActive(!isFirstVisit);
}

void OnboardingManager::StartOnboarding() {
    if (isTaskRunning) return;  // ignores a second tap
    introContent->SetActive(false);
    welcomeBackIntroContent->SetActive(false);
    PrepareTask();
    UpdateTaskList();
}

// --- Tasks -----------------------------------------------------------------------------------------------------------

/// Gives the player what the task needs, whatever he had before.
void OnboardingManager::PrepareTask() {
    const int task = FarmInit::currentTaskIndex;
    for (const TaskAssetBalance& start : balances) {
        if (start.taskId == task) AllAssetsData::instance()->updateAssetBalance(start.id, start.balance, 0);
    }
    if (task == OnboardingTaskIndex::ONBOARDING_CROP_TASK) FillWell(true);
    if (task == OnboardingTaskIndex::ONBOARDING_EXCHANGE_TASK) FillWell(false);
    const bool hasPlace = task > 0 && task <= int(onboardingModuleAvatarPositions.size());
    if (hasPlace) Avatar::instance()->SetAvatarPosition(onboardingModuleAvatarPositions[size_t(task - 1)]);
}

void OnboardingManager::UpdateTaskList() {
    FloatingUIHandler::instance()->HideAllPanel();
    if (FarmInit::currentTaskIndex >= int(taskList.size())) return ClaimRewardScreen::instance()->OpenLotMoreScreen();
    isTaskRunning = true;
    OnboardingUIEvents::instance()->ShowTask(std::max(0, *FarmInit::currentTaskIndex - 1));
    InitInteraction();
}

void OnboardingManager::DisplayTaskCompleted() {
    isTaskRunning = false;
    goals = {};
    AssetOptionsUi::instance()->CloseAssetOptions();
    OnboardingUIEvents::instance()->DisableDialogueScreen();
    const int completed = FarmInit::currentTaskIndex;
    FarmInit::currentTaskIndex = completed + 1;
    PrepareTask();
    if (completed == OnboardingTaskIndex::ONBOARDING_INTRO_TASK) return UpdateTaskList();
    AnalyticsManager::TriggerTaskFTUEAnalytics(completed, int(taskList[size_t(completed)].interactionsList.size()));
    OnboardingSuccessScreen::instance()->UpdateSuccessScreen(completed - 1);
}

// --- Steps -----------------------------------------------------------------------------------------------------------

const OnboardingInteraction* OnboardingManager::GetInteraction() const {
    return isTaskRunning ? taskList[size_t(*FarmInit::currentTaskIndex)].GetInteraction() : nullptr;
}

void OnboardingManager::InitInteraction() {
    const OnboardingInteraction& step = *GetInteraction();
    const Ref<OnboardingUIEvents> rose = OnboardingUIEvents::instance();
    help.Begin();
    if (!step.sentence.empty()) rose->ChangeDialogue(step.sentence);
    // Rose moves further into the corner while the player has something to do
    rose->SetUIAvatar(step.isGameObjectInteraction || !step.endsWith.empty(), step.characterReaction);
    rose->ToggleTapToContinue(step.endsWith.empty());
    const bool isInBarn = !step.isGameObjectInteraction && !step.assetId.empty();
    goals.SetPoints(isInBarn ? std::vector<PointedElements::Finder>{[id = step.assetId] { return CardInBarn(id); }}
                             : PointedElements::At(step.points));
    PointOut(step);
    BeginInterfaceStep(step);
    AnalyticsManager::TriggerTaskFTUEAnalytics(step.taskId, step.interactionId);
}

/// Moves the camera to the step's object, and closes what could hide it. Does nothing if the step is about the open
/// card.
void OnboardingManager::PointOut(const OnboardingInteraction& step) {
    const bool staysAtObject = !step.isGameObjectInteraction && IsAboutOpenCard(step);
    if (staysAtObject) return;
    if (step.isGameObjectInteraction || !step.isUiInteraction.empty()) AssetOptionsUi::instance()->CloseAssetOptions();
    if (step.isGameObjectInteraction) {  // closes what would hide the object
        PortfolioUi::instance()->PortfolioCollapseView();
        PanelRegistry::CloseAll();
    }
    goals.highlightedObject = RoseFarmTargets::Of(step);
    if (goals.highlightedObject)
        return GameManager::instance()->FocusCameraPos(goals.highlightedObject->transform.Position(), true);
    if (!step.isGameObjectInteraction) return;
    Log::Warning("Rose's farm has no {} in state {}", step.assetId, step.assetState);
    OnboardingUIEvents::instance()->ToggleTapToContinue(true);
}

void OnboardingManager::EndInteraction() {
    if (!isTaskRunning) return;
    OnboardingTask& task = taskList[size_t(*FarmInit::currentTaskIndex)];
    ++task.currentInteractionIndex;
    task.IsComplete() ? DisplayTaskCompleted() : InitInteraction();
}

void OnboardingManager::HandleAction(TutorialAction action, const std::string& what) {
    const std::string text = ActionText(action, what);
    if (walk) return walk->HandleAction(text);
    const OnboardingInteraction* step = GetInteraction();
    if (!step) return;
    const auto next = std::ranges::find_if(guidedSteps, [&](const auto& guided) { return guided->OpensWith(text); });
    if (next != guidedSteps.end()) return (walk = *next)->Open();
    if (text == step->endsWith) isStepDone = true;
}

/// The player's action that ends the step; "" when a tap anywhere does.
std::string OnboardingManager::AwaitedAction() const {
    const GuidedStep::Screen* screen = walk ? walk->Current() : nullptr;
    const OnboardingInteraction* step = GetInteraction();
    return screen ? screen->endsWith : step ? step->endsWith : "";
}

void OnboardingManager::BeginScreen(std::vector<PointedElements::Finder> points) {
    help.Begin();
    goals.highlightedObject = nullptr;
    goals.SetPoints(std::move(points));
}

void OnboardingManager::BackFromGuidedStep(const std::string& name) {
    walk = nullptr;
    HandleAction(TutorialAction::Closed, name);
}

// --- In each frame ---------------------------------------------------------------------------------------------------

/// Ends a step here, not while the player's action is still being handled: the next step needs all its effects.
void OnboardingManager::OnFrame() {
    if (std::exchange(isStepDone, false)) OnboardingUIEvents::instance()->NextInteraction();
    HearOfPanels();
    ShowGoals();
}

/// Checks in each frame whether the barn or the mining panel has opened: panels also open by keys and by themselves.
void OnboardingManager::HearOfPanels() {
    for (const std::string_view panel : {PanelNames::BARN, PanelNames::MINING}) {
        const auto known = std::ranges::find(openPanels, panel);
        const bool wasOpen = known != openPanels.end();
        if (PanelRegistry::IsOpen(panel) == wasOpen) continue;
        wasOpen ? void(openPanels.erase(known)) : openPanels.push_back(panel);
        if (!wasOpen) HandleAction(TutorialAction::Opened, std::string(panel));
    }
}

/// True when Rose has finished her sentence, the disclaimer is closed and the camera rests.
bool OnboardingManager::MayAct() const {
    return OnboardingUIEvents::instance()->IsSentenceAnimationCompleted() &&
           !OnboardingUIEvents::instance()->isDisclaimerShowing && !CamMovement::instance()->IsCameraInMotion();
}

/// Highlights what the step points at, but nothing while the farmer is working or Rose still speaks.
void OnboardingManager::ShowGoals() {
    const OnboardingInteraction* step = GetInteraction();
    const bool isFarmerBusy = !AvatarTask::instance()->tasks.empty() || cropsPort.isSowing();
    const bool isFlying = step && step->isUiInteraction == OnboardingConst::DRONE_VIDEO;
    const bool isAsked = step && !isFlying && !isFarmerBusy && MayAct();
    Spotlight::Goals found = step ? goals.Find() : Spotlight::Goals();
    OnboardingUIEvents::instance()->KeepClearOf(found);
    PutHand(found);
    const bool isLost = isAsked && !AwaitedAction().empty() && found.bright.empty();
    spotlight->SetDark(!isFarmerBusy && !isFlying);
    spotlight->ShowOn(isAsked ? std::move(found) : Spotlight::Goals());
    HelpWhenLost(isLost);
}

/// Puts the hand beside "tap to continue" when a tap is all that the step needs. Otherwise it stays on the goal, also
/// in a `GuidedStep`, whose screens may have no hand.
void OnboardingManager::PutHand(Spotlight::Goals& found) const {
    const GuidedStep::Screen* screen = walk ? walk->Current() : nullptr;
    if (screen && !screen->hasHand) found.hand = nullptr;
    if (walk || !AwaitedAction().empty()) return;
    found.hand = OnboardingUIEvents::instance()->TapHint();
    found.isHandBeside = true;
}

void OnboardingManager::HelpWhenLost(bool isLost) {
    const LostHelp::Help due = help.Watch(isLost);
    if (due == LostHelp::Help::ShowAgain && !walk) BeginInterfaceStep(*GetInteraction());
    if (due != LostHelp::Help::OfferTap) return;
    Log::Warning("Nothing shows how to do this: {}", AwaitedAction());
    OnboardingUIEvents::instance()->ToggleTapToContinue(true);
}

}  // namespace harvale
