#include "economy/identity/IdentityReminder.h"

#include "core/PanelRegistry.h"
#include "core/PopupPanel.h"
#include "core/constants/StoredSettingsConst.h"
#include "core/ports/LaunchFacts.h"
#include "core/ports/ShownFarm.h"
#include "economy/identity/WithdrawalNeeds.h"
#include "engine/host/Services.h"
#include "engine/storage/SettingsStore.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"

namespace harvale {
namespace {

constexpr double secondsUntilReminder = 90;

bool HasMuch() {
    const auto total = [](const char* coin) { return AllAssetsData::instance()->GetTotalBal(coin); };
    return IdentityReminder::IsMuch(total(AssetIds::HVX), total(AssetIds::TRON), total(AssetIds::USDT));
}

}  // namespace

HARVALE_DEFINE_COMPONENT(IdentityReminder, Component)

bool IdentityReminder::IsMuch(double hvx, double trx, double usdt) {
    constexpr double hvxLimit = 1500, trxLimit = 800, usdtLimit = 50;
    return hvx > hvxLimit || trx > trxLimit || usdt > usdtLimit;
}

/// Waits 90 s: by then the player's country is known, which decides whether he needs the identity check.
void IdentityReminder::OnStart() {
    CallLater(secondsUntilReminder, [] { KycDisclaimerBalanceCheck(); });
}

void IdentityReminder::KycDisclaimerBalanceCheck() {
    if (Services::Settings().GetInteger(StoredSettingsConst::KYC_DISCLAIMER) != 0) return;
    const WithdrawalNeeds needs = NeedsBeforeWithdrawal();
    if (!needs.isIdentityAsked || needs.isVerified || !HasMuch()) return;
    if (PanelRegistry::IsAnyOpen() || *shownFarm != FarmType::PLAYER_FARM) return;
    PopupPanel::instance()->SetMessage(
        {.message = "Hey Farmer,\nComplete your KYC process successfully to withdraw from your account.",
         .messageType = PopupMessageType::WARNING,
         .title = "COMPLETE KYC TO WITHDRAW",
         .isActionRequired = true,
         .actionType = PopupActionType::START_KYC,
         .learnEnable = true,
         .url = launchFacts->Page("kycPage"),
         .isImageStylePopup = true,
         .imagePopupImageId = "kycpopup"});
    Services::Settings().SetInteger(StoredSettingsConst::KYC_DISCLAIMER, 1);
    Services::Settings().Save();
}

}  // namespace harvale
