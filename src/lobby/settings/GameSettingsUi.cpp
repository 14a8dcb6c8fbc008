#include "lobby/settings/GameSettingsUi.h"

#include "core/AudioManager.h"
#include "core/HV_Core.h"
#include "core/HV_Timer.h"
#include "core/WebView.h"
#include "core/constants/StoredSettingsConst.h"
#include "core/ports/LaunchFacts.h"
#include "core/ports/Notices.h"
#include "engine/host/Services.h"
#include "engine/platform/Platform.h"
#include "engine/storage/SettingsStore.h"
#include "hud/AskToSignOut.h"
#include "server/Deployment.h"
#include "server/HV_Api.h"
#include "session/LoadGameData.h"
#include "superhero/house/ShHouse.h"

namespace harvale {
namespace {

bool IsHapticFeedbackOn() {
    return Services::Settings().GetInteger(StoredSettingsConst::IS_HAPTIC_FEEDBACK_MUTED) != 1;
}

}  // namespace

HARVALE_DEFINE_COMPONENT(GameSettingsUi, Panel, musicToggle, soundToggle, hapticFeedbackToggle, shAbilitiesToggle,
                         priceAlertsToggle, hapticFeedbackObject, priceAlertsObject, hvTimeTxt, appVersionTxt, faqBtn,
                         emailUsBtn, termsBtn, policyBtn, logoutInitiatorButton)

void GameSettingsUi::OnStart() {
    BindSwitches();
    BindPages();
    logoutInitiatorButton->onClick.Add([this] { return AskToSignOut(closeBtn); });
    Listen(HV_Timer::instance()->HV_Time, [this](DateTime now) {
        if (isOpened) hvTimeTxt->SetText(now.Text("dddd, MMM dd, yyyy \nh:mm:ss tt") + " GMT");
    });
}

void GameSettingsUi::OnOpened() {
    const int year = HV_Timer::instance()->GetCurrentTime().Year();
    appVersionTxt->SetText(fmt::format("VERSION {}\n{}", LoadGameData::GetVersionBuildNumber(), year));
    ShowStored();
}

// --- Switches --------------------------------------------------------------------------------------------------------

void GameSettingsUi::ShowStored() {
    musicToggle->SetDefault(!AudioManager::instance()->isBGMMuted());
    soundToggle->SetDefault(!AudioManager::instance()->isMuted());
    shAbilitiesToggle->SetDefault(ShHouse::isPowerOn);
    const bool isOnPhone = Services::Options().IsOnPhone();
    hapticFeedbackObject->SetActive(isOnPhone);
    priceAlertsObject->SetActive(isOnPhone);
    if (!isOnPhone) return;
    hapticFeedbackToggle->SetDefault(IsHapticFeedbackOn());
    priceAlertsToggle->SetDefault(noticesPort.arePriceAlertsOn());
}

void GameSettingsUi::BindSwitches() {
    musicToggle->OnToggleChanged.Add([this] {
        AudioManager::instance()->ToggleAudioMusic();
        ShowStored();
    });
    soundToggle->OnToggleChanged.Add([this] {
        AudioManager::instance()->ToggleAudioSound();
        ShowStored();
    });
    hapticFeedbackToggle->OnToggleChanged.Add([this] {
        Services::Settings().SetInteger(StoredSettingsConst::IS_HAPTIC_FEEDBACK_MUTED,
                                        hapticFeedbackToggle->isOn ? 0 : 1);
        Services::Settings().Save();
    });
    priceAlertsToggle->OnToggleChanged.Add([this] { noticesPort.switchPriceAlerts(priceAlertsToggle->isOn); });
    shAbilitiesToggle->OnToggleChanged.Add([this] { Run(UpdateShAbility()); });
}

/// Switches the superheroes' powers on or off. `ShHouse` tells the player whether it worked.
Task<> GameSettingsUi::UpdateShAbility() {
    shAbilitiesToggle->SetLoading(true);
    if (ShHouse::exists()) co_await ShHouse::instance()->UpdateShPowers(!ShHouse::isPowerOn);
    if (!HasObject()) co_return;
    shAbilitiesToggle->SetLoading(false);
    shAbilitiesToggle->SetDefault(ShHouse::isPowerOn);
}

// --- Ways out --------------------------------------------------------------------------------------------------------

void GameSettingsUi::BindPages() {
    faqBtn->onClick.Add([] { WebView::instance()->OpenInGameSafeBrowser(launchFacts->Page("supportPage"), ""); });
    emailUsBtn->onClick.Add(SendEmailToSupport);
    termsBtn->onClick.Add([] { HV_Core::OpenLink(HV_Api::termsUrl()); });
    policyBtn->onClick.Add([] { HV_Core::OpenLink(HV_Api::privacyPolicyUrl()); });
}

void GameSettingsUi::SendEmailToSupport() {
    const Platform& outside = Services::Platform();
    const std::string text = fmt::format(
        "\n\n\n\n\nApp Version: {}\nDevice Name: {}\nOS Version: {}\nThe above details are collected for debug purpose "
        "only!",
        Services::Options().appVersion, outside.device.model, outside.device.system);
    outside.mail->Write({Deployment::Current().supportMail, "", text, {}});
}

}  // namespace harvale
