#include "economy/assets/WalletAssetItem.h"

#include "core/ImageLoadHelper.h"
#include "core/constants/GameConst.h"
#include "engine/text/Numbers.h"
#include "session/AllAssetsData.h"

namespace harvale {
namespace {

/// Removes the parentheses around some ids.
std::string BareId(std::string assetId) {
    std::erase_if(assetId, [](char c) { return c == '(' || c == ')'; });
    return assetId;
}

/// "" for assets that aren't traded on the exchange.
std::string PriceChangeOf(const std::string& assetId) {
    if (!AllAssetsData::instance()->GetIsAvailableInMarket(assetId)) return "";
    const std::string change = AllAssetsData::instance()->GetPriceChangePercentage(assetId);
    return change.empty() ? "0.0" : change;
}

}  // namespace

HARVALE_DEFINE_COMPONENT(WalletAssetItem, Component, assetImg, nameTxt, descriptionTxt, balanceTxt, valueTxt,
                         tradeChange)

void WalletAssetItem::Show(const MyFundsAssetData& asset) {
    assetId = asset.id;
    nameTxt->SetText(fmt::format("{} ({})", asset.name, BareId(assetId)));
    descriptionTxt->SetText(MyFundsData::GetAssetInfo(BareId(assetId)));
    tradeChange->Show(PriceChangeOf(assetId));
    ImageLoadHelper::LoadImage(asset.image, assetImg, GameConst::STANDARD_ASSET_IMG_MAX_SIZE, true);
    UpdateValues(asset);
    ShowValues();
}

void WalletAssetItem::UpdateValues(const MyFundsAssetData& asset) {
    total = asset.balance + asset.locked;
    value = asset.value;
    priceCurrency = asset.priceCurrency;
    SetEnabled(true);
}

/// Disables itself until the next update: unchanged rows need no calls in each frame.
void WalletAssetItem::OnLateFrame() {
    ShowValues();
    SetEnabled(false);
}

void WalletAssetItem::ShowValues() {
    balanceTxt->SetText("x" + FormatNumber(total, "0.00"));
    valueTxt->SetText(FormatNumber(value, "0.00") + (priceCurrency.empty() ? "" : " " + priceCurrency));
}

}  // namespace harvale
