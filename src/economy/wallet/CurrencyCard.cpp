#include "economy/wallet/CurrencyCard.h"

#include "core/ImageLoadHelper.h"
#include "core/constants/GameConst.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(CurrencyCard, Component, cardId, cardTotal, cardOwner, cardAvailable, cardLocked,
                         totalAssetsTxt, cardIcon)

void CurrencyCard::Show(const MyFundsAssetData& funds, const std::string& owner, int64_t totalAssets) {
    cardId->SetText(ToUpper(funds.id));
    cardTotal->SetText(FormatNumber(funds.balance + funds.locked, "N2"));
    cardAvailable->SetText(FormatNumber(funds.balance, "N2"));
    cardLocked->SetText(FormatNumber(funds.locked, "N2"));
    cardOwner->SetText(owner);
    totalAssetsTxt->SetText(std::to_string(totalAssets));
    ImageLoadHelper::LoadImage(funds.image, cardIcon, GameConst::STANDARD_ASSET_IMG_MAX_SIZE, true);
}

}  // namespace harvale
