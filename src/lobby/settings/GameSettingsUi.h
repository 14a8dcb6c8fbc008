#pragma once
/// The settings: switches for music, sounds, vibration, superheroes' powers and price alerts, the server's time, pages
/// about the game, and sign-out. The switches show the stored settings.

#include "core/Panel.h"
#include "core/widgets/ToggleSwitch.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class GameSettingsUi : public SingletonMono<GameSettingsUi, Panel> {
    HARVALE_COMPONENT(GameSettingsUi)
protected:
    void OnStart() override;
    void OnOpened() override;

private:
    void BindSwitches();
    void BindPages();
    void ShowStored();
    Task<> UpdateShAbility();
    static void SendEmailToSupport();

    Needed<ToggleSwitch> musicToggle, soundToggle, hapticFeedbackToggle, shAbilitiesToggle, priceAlertsToggle;
    Needed<GameObject> hapticFeedbackObject, priceAlertsObject;  ///< rows that show only on phones
    Needed<Text> hvTimeTxt, appVersionTxt;
    Needed<Button> faqBtn, emailUsBtn, termsBtn, policyBtn, logoutInitiatorButton;
};

}  // namespace harvale
