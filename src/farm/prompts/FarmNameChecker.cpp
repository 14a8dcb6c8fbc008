#include "farm/prompts/FarmNameChecker.h"

#include "core/Cover.h"
#include "core/PanelRegistry.h"
#include "core/PopupPanel.h"
#include "core/ports/Links.h"
#include "core/ports/ShownFarm.h"
#include "engine/base/ScopedFlag.h"
#include "engine/text/Text.h"
#include "server/HV_Requests.h"
#include "server/records/Farm.h"
#include "session/LoadGameData.h"
#include "session/prompts/ExitPrompt.h"
#include "session/prompts/TwoFactorChecker.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(FarmNameChecker, Component, isOpened, holder, loadingPanel, setNamePanel, successPanel,
                         closeAppBtn, continueBtn, successBtn, farmNameInputField, farmNameText,
                         farmNameCheckerUIPanelAnimator)

namespace {

constexpr double secondsUntilCheck = 0.5;

}  // namespace

void FarmNameChecker::OnClaimed() {
    PanelRegistry::Add(*this, {.isOpen = [this] { return isOpened; }, .hidesDisplay = false});
}

void FarmNameChecker::OnStart() {
    if (!holder) return;  // this scene has no such dialog
    closeAppBtn->onClick.Add([this] { ClickOnCloseApp(); });
    continueBtn->onClick.Add([this] { ClickOnContinue(); });
    successBtn->onClick.Add([this] { Close(); });
    farmNameInputField->onChanged.Add([this](const std::string& value) { OnNameValueChange(value); });
    if (shownFarm == FarmType::PLAYER_FARM) StartRoutine(AskForMissingName());
}

Routine FarmNameChecker::AskForMissingName() {
    const ScopedFlag checking(isChecking);
    co_await Seconds(secondsUntilCheck);
    const Ref<LoadGameData> loader = LoadGameData::instance();
    if (!loader->GetFarm()) co_await loader->LoadFarm();
    const Shared<Farm> farm = loader->GetFarm();
    if (!farm || farm->name.empty()) Open();
}

// --- The dialog ------------------------------------------------------------------------------------------------------

void FarmNameChecker::Open() {
    isOpened = true;
    farmNameCheckerUIPanelAnimator->Show(holder);
}

void FarmNameChecker::Close() {
    if (!std::exchange(isOpened, false)) return;  // a second tap must not start what follows again
    Hide();
    GoOn();
}

void FarmNameChecker::Hide() {
    farmNameCheckerUIPanelAnimator->Hide(holder);
}

/// `isOpened` stays true: a player who doesn't leave sees the dialog again.
void FarmNameChecker::ClickOnCloseApp() {
    Hide();
    ExitPrompt::instance()->ShowExitPrompt();
}

void FarmNameChecker::MarkWrong(bool isWrong) {
    farmNameInputField->SetWrong(isWrong);
    farmNameInputField->SetTextColor(isWrong ? Color{1, 0, 0, 1} : Palette::Get("ink"));
}

// --- The name --------------------------------------------------------------------------------------------------------

void FarmNameChecker::OnNameValueChange(const std::string& value) {
    const std::string cleaned = Trim(value).empty() ? "" : ReplaceAll(value, "  ", " ");
    if (cleaned != value) farmNameInputField->SetTextWithoutEvent(cleaned);
    if (farmNameInputField->IsWrong()) MarkWrong(false);
}

void FarmNameChecker::ClickOnContinue() {
    if (loadingPanel->IsActiveSelf()) return;  // a name is already on its way
    std::string name = farmNameInputField->text();
    if (Trim(name).empty()) return PopupPanel::ShowToast("Kindly Enter Farm Name", PopupMessageType::FAILURE);
    name.erase(name.find_last_not_of(" \t") + 1);
    farmNameInputField->SetTextWithoutEvent(name);
    if (name.find('"') != std::string::npos) {
        PopupPanel::ShowToast("Your farm name can't have double quotation (\")", PopupMessageType::FAILURE);
        return MarkWrong(true);
    }
    Run(SetFarmNameAsync(name));
}

/// A success without the farm's record counts as a failure: the game would lose the farm.
Task<> FarmNameChecker::SetFarmNameAsync(std::string name) {
    const Cover cover(loadingPanel);
    const auto reply = co_await HV_Requests::instance()->SetFarmName(name);
    const bool isNamed = reply.success && reply.result;
    if (isNamed) LoadGameData::instance()->SetFarm(*reply.result);
    if (!HasObject()) co_return;
    if (isNamed)
        ShowSuccess(name);
    else
        ShowRefusal(reply.statusMessage);
}

void FarmNameChecker::ShowRefusal(const std::string& reason) {
    PopupPanel::ShowToast(reason, PopupMessageType::FAILURE);
    successPanel->SetActive(false);
    setNamePanel->SetActive(true);
    MarkWrong(true);
}

void FarmNameChecker::ShowSuccess(const std::string& name) {
    farmNameText->SetText(name);
    successPanel->SetActive(true);
    setNamePanel->SetActive(false);
    PopupPanel::ShowToast("Farm Name Updated!", PopupMessageType::SUCCESS);
    if (linksPort.isGoingFishing()) GoOn();
}

/// Follows a link or starts the intro, unless the two-factor reminder comes first, which does so later.
void FarmNameChecker::GoOn() {
    const bool isReminderNext = !TwoFactorChecker::IsTwoFactorOn() || TwoFactorChecker::instance()->isOpened;
    if (shownFarm == FarmType::PLAYER_FARM && !isReminderNext) TwoFactorChecker::FollowLinkOrStartIntro();
}

}  // namespace harvale
