/*
 * Shows one currency's balances and keeps them current. The card stores only the currency's id and
 * looks the funds up again whenever it is enabled and every second, so it never holds outdated
 * amounts from the caller.
 */
#include "economy/wallet/CurrencyCard.h"

#include "core/ImageLoadHelper.h"
#include "core/constants/GameConst.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "session/AllAssetsData.h"

namespace harvale {
namespace {

/// Number of all assets that the player has available, counting whole units only.
int64_t CountAssets() {
    int64_t count = 0;
    for (const Shared<AssetDetails>& asset : AllAssetsData::instance()->allAssets) {
        // Each balance is cut before adding: 2.9 and 1.5 give 3, not 4.
        count += Truncate(asset->availableBalance);
    }
    return count;
}

}  // namespace

HARVALE_DEFINE_COMPONENT(CurrencyCard, Component, cardId, cardTotal, cardOwner, cardAvailable, cardLocked,
                         totalAssetsTxt, cardIcon)

void CurrencyCard::Show(const MyFundsAssetData& funds, const std::string& owner) {
    currencyId = funds.id;
    cardId->SetText(ToUpper(funds.id));
    cardOwner->SetText(owner);
    ImageLoadHelper::LoadImage(funds.image, cardIcon, GameConst::STANDARD_ASSET_IMG_MAX_SIZE, true);
    ShowAmounts();
}

void CurrencyCard::ShowAmounts() const {
    // The id is empty until the first Show, though the card may be enabled earlier.
    const MyFundsData::Row funds =
        currencyId.empty() ? nullptr : MyFundsData::instance()->GetFundsAssetData(currencyId);
    // Without funds for the currency, the texts stay as they were.
    if (!funds) return;
    // The total includes locked funds: 10.50 available and 2.25 locked make 12.75.
    cardTotal->SetText(FormatNumber(funds->balance + funds->locked, "N2"));
    cardAvailable->SetText(FormatNumber(funds->balance, "N2"));
    cardLocked->SetText(FormatNumber(funds->locked, "N2"));
    totalAssetsTxt->SetText(std::to_string(CountAssets()));
}

}  // namespace harvale
