#include "economy/wallet/WalletCurrencies.h"

#include "core/constants/GameConst.h"
#include "economy/profile/ProfilePanelUi.h"
#include "economy/wallet/WalletCurrencyBtn.h"
#include "economy/wallet/WalletPanelUi.h"
#include "engine/text/Encoding.h"
#include "engine/text/Text.h"
#include "server/HV_Requests.h"
#include "server/ShowFailure.h"
#include "session/AllAssetsData.h"
#include "session/KeyedList.h"
#include "session/LoadGameData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(WalletCurrencies, Component, currencyRows, loader, networkError)

void WalletCurrencies::OnStart() {
    networkError->onRetry.Add([this] { Run(SetupCurrencyList()); });
    // Updates the limits when the player comes back from the identity check: he may withdraw more then.
    Listen(ProfilePanelUi::instance()->onProfileLoaded, [this] {
        if (!currencyList.empty()) ShowCurrencies();
    });
}

void WalletCurrencies::ShowAnew() {
    networkError->Reset();
    Run(SetupCurrencyList());
}

Task<> WalletCurrencies::SetupCurrencyList() {
    currencyRows->object().SetActive(false);
    networkError->Hide();
    const Latest::Turn turn = loads.Begin(loader);
    const auto reply = co_await HV_Requests::instance()->GetCurrencies();
    if (!turn.Counts()) co_return;
    if (!reply.success || !reply.result) {
        networkError->Show();
        co_return ShowFailure(reply);
    }
    currencyList = *reply.result;
    currencyRows->object().SetActive(true);
    ShowCurrencies();
    WalletPanelUi::instance()->OfferTour();
}

void WalletCurrencies::ShowCurrencies() {
    FindCurrencies();
    WalletPanelUi::instance()->UpdateSelectedCurrency(walletCurrencies);
    currencyRows->Show<WalletCurrencyBtn>(
        walletCurrencies, [](WalletCurrencyBtn& row, const WalletCurrency& currency) { row.InitItem(currency); });
}

void WalletCurrencies::FindCurrencies() {
    const Shared<UserProfile> profile = LoadGameData::instance()->GetUserProfile();
    const bool isVerified = profile && profile->kyc == KycStatusConst::APPROVED;
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    walletCurrencies.clear();
    for (const Currency& currency : currencyList) {
        if (currency.type != "coin" || !currency.visible) continue;
        const Shared<AssetDetails> asset = catalogue->GetAssetDetails(currency.id);
        walletCurrencies.push_back(
            asset ? MakeWalletCurrency(currency, *asset, catalogue->launchData->blockChainConf, isVerified)
                  : WalletCurrency());
    }
}

std::string WalletCurrencies::ExplorerPage(const std::string& currencyId, const std::string& transactionId) const {
    const Currency* currency = FindBy(currencyList, &Currency::id, currencyId);
    return currency ? ReplaceAll(currency->explorer_transaction, "#{txid}", PercentEncode(transactionId)) : "";
}

}  // namespace harvale
