#include "economy/wallet/WithdrawalGate.h"

#include "core/constants/GameConst.h"
#include "core/ports/Profile.h"
#include "economy/identity/IdentityPages.h"
#include "economy/identity/WithdrawalNeeds.h"
#include "economy/profile/ProfilePanelUi.h"
#include "economy/wallet/WalletPanelUi.h"
#include "session/LoadGameData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(WithdrawalGate, Component, withdrawSecurityPanel, withdrawDisabledContent, savedAddresses,
                         addresses, enable2faKycLabelText, twoFAStatusBox, enable2FAButton, kycRow, kycStatusBox,
                         kycStatusText, kycStatusTextBtn, startKycButton, viewStatusButton)

void WithdrawalGate::OnStart() {
    enable2FAButton->onClick.Add([] {
        WalletPanelUi::instance()->Close();
        profilePort.openTwoFactorSetup();
    });
    startKycButton->onClick.Add([] { OpenIdentityCheck(); });
    viewStatusButton->onClick.Add([] { OpenIdentityStatus(); });
    kycStatusTextBtn->onClick.Add([] { SendKYCEmailToSupport(); });
    // Updates the page when the player comes back from the identity check.
    Listen(ProfilePanelUi::instance()->onProfileLoaded, [this] {
        if (withdrawSecurityPanel->IsActive()) Show(currency);
    });
}

void WithdrawalGate::Show(const WalletCurrency& shown) {
    currency = shown;
    const WithdrawalNeeds needs = NeedsBeforeWithdrawal();
    withdrawSecurityPanel->SetActive(!needs.AreMet());
    withdrawDisabledContent->SetActive(needs.AreMet() && !currency.isWithdrawEnabled);
    savedAddresses->SetActive(needs.AreMet() && currency.isWithdrawEnabled);
    if (savedAddresses->IsActiveSelf()) addresses->Show(currency);
    enable2faKycLabelText->SetText(needs.isIdentityAsked ? "Enable 2FA and complete KYC to withdraw"
                                                         : "Enable 2FA to withdraw");
    ShowTwoFactor(needs.hasTwoFactor);
    ShowIdentity(needs.isIdentityAsked);
}

void WithdrawalGate::ShowTwoFactor(bool isOn) {
    twoFAStatusBox->SetActive(isOn);
    enable2FAButton->object().SetActive(!isOn);
}

void WithdrawalGate::ShowIdentity(bool isAsked) {
    kycRow->SetActive(isAsked);
    const Shared<UserProfile> profile = LoadGameData::instance()->GetUserProfile();
    const std::string kyc = profile && !profile->kyc.empty() ? profile->kyc : KycStatusConst::NOT_STARTED;
    const bool isBegun = kyc == KycStatusConst::AWAITING_APPLICANT;
    const bool isDone = kyc == KycStatusConst::APPROVED, isRunning = kyc == KycStatusConst::REVIEW;
    startKycButton->object().SetActive(isBegun || kyc == KycStatusConst::NOT_STARTED);
    startKycButton->SetCaption(isBegun ? "Continue KYC" : "Start KYC");
    kycStatusBox->SetActive(isDone || isRunning);
    kycStatusText->SetText(isDone ? "Successful" : "Processing");
    kycStatusTextBtn->object().SetActive(kyc == KycStatusConst::DECLINED);
    viewStatusButton->object().SetActive(!isDone);
}

}  // namespace harvale
