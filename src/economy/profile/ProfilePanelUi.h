#pragma once
/// The profile panel: names, farm, two-factor sign-in, identity check, links to the shop and to the player's history,
/// sign-out and account removal.

#include "core/Latest.h"
#include "core/Panel.h"
#include "core/widgets/CardList.h"
#include "core/widgets/ToggleSwitch.h"
#include "economy/profile/AccountRemoval.h"
#include "economy/profile/ProfileFarm.h"
#include "economy/profile/ProfileNames.h"
#include "economy/profile/StageButton.h"
#include "economy/profile/TwoFactorSetup.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Toggle.h"

namespace harvale {

class ProfilePanelUi : public SingletonMono<ProfilePanelUi, Panel> {
    HARVALE_COMPONENT(ProfilePanelUi)
public:
    // Each opens the panel at one of its tabs.
    void OpenProfilePanel() { OpenAt(profileBtn); }
    void OpenAccountPanel() { OpenAt(accountBtn); }
    void OpenFarmPanel() { OpenAt(farmBtn); }
    void OpenStorePanel() { OpenAt(storeBtn); }
    void OpenHistoryPanel();
    void Open2FAEnablePanel();

    /// Reloads the profile from the server, even while the panel is closed. The old profile is kept until a new one
    /// has come.
    Task<> LoadUserProfileDataAsync();
    /// Raised when a newer profile was loaded.
    Event<> onProfileLoaded;

protected:
    void OnStart() override;
    void OnOpened() override;
    void OnClosing() override;
    void OnHidden() override;

private:
    void OpenAt(const Ref<Toggle>& tab);
    void ShowProfile();
    void ShowTwoFactor();
    void SwitchTwoFactor();
    void OnClickKYCBtn();
    Task<> OnClickEmailVerificationBtn();

    void BindStore();
    void ShowHistory();

    Needed<Toggle> profileBtn, accountBtn, farmBtn, storeBtn, historyBtn;
    Needed<GameObject> loaderPanel;
    Needed<ProfileNames> profileNames;
    Needed<ProfileFarm> profileFarm;

    // Account
    Needed<GameObject> twoFactorRow;
    Needed<Text> authText;
    Needed<Image> authSign;
    Needed<ToggleSwitch> authToggle;
    Needed<TwoFactorSetup> twoFactorSetup;
    Needed<GameObject> kycFieldObject;
    Needed<StageButton> kycBtn, emailVerificationBtn;
    Needed<Button> kycInfoBtn;
    Needed<Text> emailText, emailVerifySubHeader;
    Needed<Panel> emailVerifyPopup;
    Needed<Button> logoutInitiatorButton, accountRemoveInitiatorButton;
    Needed<AccountRemoval> accountRemoval;

    // Store and history
    Needed<Button> shopBtn, exchangeBtn, convertBtn, blogBtn;
    Needed<CardList> historyRows;

    Latest profiles{*this};
};

}  // namespace harvale
