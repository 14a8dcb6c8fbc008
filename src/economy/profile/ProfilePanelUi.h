#pragma once
/// The player's account: names, farm, two-factor sign-in, identity, the way to the shop and to what he has done, and
/// the way out.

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
    // Each opens the panel at one of its tabs. Buttons in scene files can call them, too.
    void OpenProfilePanel() { OpenAt(profileBtn); }
    void OpenAccountPanel() { OpenAt(accountBtn); }
    void OpenFarmPanel() { OpenAt(farmBtn); }
    void OpenStorePanel() { OpenAt(storeBtn); }
    void OpenHistoryPanel();
    void Open2FAEnablePanel();

    /// Asks the server again, also while the panel is closed. Until it has answered the old profile stands.
    Task<> LoadUserProfileDataAsync();
    /// A newer profile has come.
    Event<> onProfileLoaded;

protected:
    void OnStart() override;
    void OnOpened() override;
    void OnClosed() override;
    void OnGone() override;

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
