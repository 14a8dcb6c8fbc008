#include "economy/wallet/WalletDeposit.h"

#include "core/CopyToClipboard.h"
#include "core/ImageLoadHelper.h"
#include "core/WebView.h"
#include "core/constants/GameConst.h"
#include "core/constants/StoredSettingsConst.h"
#include "economy/wallet/WalletPanelUi.h"
#include "engine/host/Services.h"
#include "engine/storage/SettingsStore.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "server/HV_Requests.h"
#include "server/ShowFailure.h"
#include "server/records/Wallet.h"
#include "session/AllAssetsData.h"
#include "session/KeyedList.h"
#include "session/LoadGameData.h"

namespace harvale {
namespace {

std::string RulesSetting(const std::string& currencyId) {
    return StoredSettingsConst::WALLET_DEPOSIT_ALERT_RULES + currencyId;
}

}  // namespace

std::string DepositRules(const WalletCurrency& currency) {
    const double minimum = currency.id == "trx" ? 5 : currency.minimumDeposit;
    const std::string token = currency.tokenId == -1 ? "" : fmt::format("(token id:{}) ", currency.tokenId);
    return fmt::format(
        "  •  Deposit is below {2} {0} \n  •  Deposit token is not {0} {4}{1} \n  •  Deposits are not using {3} "
        "network \n  •  Deposits are Smart Contracts\n  •  Depostis are from an unsupported exchange",
        currency.Name(), ToUpper(currency.network), PlainNumberText(minimum), currency.NetworkName(), token);
}

HARVALE_DEFINE_COMPONENT(WalletDeposit, Component, depositNetworkBtn, depositLoader, depositNetworkTxt,
                         depositDescriptionTxt, depositAlertPopup, depositPopupContent, depositAlertPopupConfirmToggle,
                         depositAlertPopupContinueBtn, depositPopup, depositIcon, depositTitleTxt, depositAddressTxt,
                         networkTxt, depositImportantPoints, depositAddressQrCodeImg, depositAddressCopyBtn,
                         generateAddressPopup, generateAddressTxt, generateAddressBtn)

void WalletDeposit::OnStart() {
    depositNetworkBtn->onClick.Add([this] { Run(OpenDepositPopup()); });
    depositAlertPopupConfirmToggle->onChanged.Add(
        [this](bool isOn) { depositAlertPopupContinueBtn->SetInteractable(isOn); });
    depositAlertPopupContinueBtn->onClick.Add([this] { DepositAlertContinue(); });
    depositAddressCopyBtn->onClick.Add([this] { CopyToClipboard::CopyText(AddressOf(currency.id), false); });
    generateAddressBtn->onClick.Add([] {
        WalletPanelUi::instance()->ClosePopup();
        WebView::instance()->OpenDeposit("");
    });
}

void WalletDeposit::Show(const WalletCurrency& shown) {
    currency = shown;
    depositNetworkTxt->SetText(currency.NetworkName());
    depositDescriptionTxt->SetText(fmt::format("Transfer {} {} from another wallet to your game wallet",
                                               currency.Name(), ToUpper(currency.network)));
    networkTxt->SetText("Network: " + currency.NetworkName());
    depositTitleTxt->SetText("Deposit " + currency.Name());
    if (const Shared<AssetDetails> asset = AllAssetsData::instance()->GetAssetDetails(currency.id)) {
        ImageLoadHelper::LoadImage(asset->image, depositIcon, GameConst::STANDARD_ASSET_IMG_MAX_SIZE, true);
    }
    depositPopupContent->SetText(DepositRules(currency));
    depositImportantPoints->SetText(DepositRules(currency));
    LoadDepositPopupDetails();
    if (AddressOf(currency.id).empty()) Run(GetWalletDepositAddress(currency.id));
}

// --- The address -----------------------------------------------------------------------------------------------------

std::string WalletDeposit::AddressOf(const std::string& currencyId) {
    const WalletAddress* known =
        FindBy(*LoadGameData::instance()->walletAddress, &WalletAddress::currency, ToLower(currencyId));
    return known ? known->address : "";
}

/// The request itself stores the address, even if the player has gone on to another currency meanwhile.
Task<Response> WalletDeposit::GetWalletDepositAddress(std::string currencyId) {
    const Response reply = co_await HV_Requests::instance()->GetWalletDepositAddress(currencyId);
    if (!reply.success) Log::Error("wallet address error for {} : {}", currencyId, reply.statusMessage);
    if (HasObject()) LoadDepositPopupDetails();
    co_return reply;
}

/// Shows the address of the open currency, even if a late reply has brought the address of another one.
void WalletDeposit::LoadDepositPopupDetails() {
    const std::string address = AddressOf(currency.id);
    depositAddressTxt->SetText(address);
    depositAddressQrCodeImg->object().SetActive(!address.empty());
    depositAddressCopyBtn->SetInteractable(!address.empty());
    if (!address.empty()) depositAddressQrCodeImg->Show(address);
}

// --- Popups ----------------------------------------------------------------------------------------------------------

Task<> WalletDeposit::OpenDepositPopup() {
    if (AddressOf(currency.id).empty()) {
        const Latest::Turn turn = WalletPanelUi::instance()->awaited.Begin(depositLoader);
        const Response reply = co_await GetWalletDepositAddress(currency.id);
        if (!turn.Counts()) co_return;
        if (!reply.isAnswered) co_return ShowFailure(reply);
    }
    if (AddressOf(currency.id).empty()) co_return OpenAddressEnablePopup();
    const bool areRulesKnown = Services::Settings().GetInteger(RulesSetting(currency.id)) != 0;
    if (areRulesKnown) co_return WalletPanelUi::instance()->ShowPopup(depositPopup);
    depositAlertPopupConfirmToggle->SetWithoutEvent(false);
    depositAlertPopupContinueBtn->SetInteractable(false);
    WalletPanelUi::instance()->ShowPopup(depositAlertPopup);
}

void WalletDeposit::DepositAlertContinue() {
    Services::Settings().SetInteger(RulesSetting(currency.id), 1);
    Services::Settings().Save();
    Run(OpenDepositPopup());
}

void WalletDeposit::OpenAddressEnablePopup() {
    generateAddressTxt->SetText("You have no deposit address for " + currency.Name() +
                                " here yet. Find or make it on the page of your funds.");
    WalletPanelUi::instance()->ShowPopup(generateAddressPopup);
}

}  // namespace harvale
