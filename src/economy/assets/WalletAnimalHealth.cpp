#include "economy/assets/WalletAnimalHealth.h"

#include "analytics/AnalyticsManager.h"
#include "analytics/EventNames.h"
#include "core/PopupPanel.h"
#include "core/WebView.h"
#include "crops_animals/health/RestoreAnimalData.h"
#include "crops_animals/health/RestoreOffer.h"
#include "economy/wallet/WalletPanelUi.h"
#include "engine/text/Numbers.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/DetailsOf.h"
#include "session/KeyedList.h"

namespace harvale {
namespace {

constexpr int64_t healthyPercent = 80;

/// 0 for assets that live in no shed.
int ShedOf(const std::string& assetId) {
    const Shared<AssetDetails> asset = AllAssetsData::instance()->GetAssetDetails(assetId);
    return asset ? asset->shedId : 0;
}

int64_t HealthOf(const std::string& animalId) {
    return Truncate(AllAssetsData::instance()->GetAssetHealth(animalId));
}

bool IsWeak(const std::string& assetId) {
    return ShedOf(assetId) != 0 && HealthOf(assetId) < healthyPercent;
}

void LogRestoreHealthTransactionEvent(const RestoreAnimalUniqueData& offer) {
    const AnimalShed* shed = FindBy(*AllAssetsData::instance()->animalSheds, &AnimalShed::id, ShedOf(offer.asset_id));
    AnalyticsManager::LogTransactionEvent(
        {.name = TransactionEventNames::AnimalHealthRestore,
         .type = TransactionType::In_game,
         .spent = {TransactionItem::GetTransactionItem(AssetIds::HVX, CostOf(offer).ToDouble())},
         .received = {{.Name = NameOf(offer) + "_health",
                       .Type = "Health",
                       .Amount = offer.restored_health - offer.health}},
         .location = (shed ? shed->name : "") + "_shed"});
}

}  // namespace

HARVALE_DEFINE_COMPONENT(WalletAnimalHealth, Component, withdrawTab, animalHealthPopup, animalHealthRestoreText,
                         aniNameHRestoreText, aniQuantHRestoreText, aniCurrentHealthText, aniPayHRestoreText,
                         animalHRestoreConfirmBtn, animalHRestoreCancleBtn, animalHealthRestoreConfirmPopup,
                         aniHealthConfirmText, animalHConfirmPayBtn, animalHConfirmCancleBtn, insufficientHvxPopup,
                         insuffiHvxBuyBtn, insuffiHvxCancleBtn, animalHealthSuccessPanel, aniHealthSuccessText,
                         aniHSuccContBtn)

void WalletAnimalHealth::OnStart() {
    const Ref<WalletPanelUi> wallet = WalletPanelUi::instance();
    wallet->keepsFromWithdrawal = [this, wallet] { return AnimalHealthCheck(wallet->Selected().id); };
    for (const Ref<Button>& cancel : {animalHRestoreCancleBtn, animalHConfirmCancleBtn, insuffiHvxCancleBtn}) {
        cancel->onClick.Add([wallet] { wallet->ClosePopup(); });
    }
    animalHRestoreConfirmBtn->onClick.Add([this, wallet] { wallet->ShowPopup(animalHealthRestoreConfirmPopup); });
    animalHConfirmPayBtn->onClick.Add([this] { return Restore(); });
    insuffiHvxBuyBtn->onClick.Add([wallet] {
        wallet->ClosePopup();
        WebView::instance()->OpenAssetMarket(AssetIds::HVX);
    });
    aniHSuccContBtn->onClick.Add([this, wallet] {
        wallet->ClosePopup();
        withdrawTab->Set(true);
    });
}

bool WalletAnimalHealth::IsShowing(const Ref<GameObject>& popup, const std::string& animalId) const {
    return popup->IsActive() && WalletPanelUi::instance()->IsAt(animalId);
}

// --- The offer -------------------------------------------------------------------------------------------------------

bool WalletAnimalHealth::AnimalHealthCheck(const std::string& currencyId) {
    if (!IsWeak(currencyId)) return false;
    const Shared<AssetDetails> animal = AllAssetsData::instance()->GetAssetDetails(currencyId);
    aniNameHRestoreText->SetText(animal->name);
    aniQuantHRestoreText->SetText(NumberText(animal->totalBalance));
    aniCurrentHealthText->SetText(fmt::format("{} %", HealthOf(currencyId)));
    Run(LoadOffer(currencyId));
    return true;
}

/// Always requests the offers anew: they change every day, and with each animal that the player buys.
Task<> WalletAnimalHealth::LoadOffer(std::string animalId) {
    animalHealthRestoreText->SetText("");
    aniPayHRestoreText->SetText("");
    WalletPanelUi::instance()->ShowPopup(animalHealthPopup);
    const Latest::Turn turn = offers.Begin(animalHRestoreConfirmBtn);
    const Response reply = co_await RestoreAnimalData::instance()->LoadAnimalHealthList();
    if (!turn.Counts() || !IsShowing(animalHealthPopup, animalId)) co_return;
    if (!reply.success) {
        WalletPanelUi::instance()->ClosePopup();
        co_return PopupPanel::ShowToast("Animal Health Data not recieved. Try Again !! ", PopupMessageType::FAILURE);
    }
    const std::vector<RestoreAnimalUniqueData>& offers = RestoreAnimalData::instance()->pAnimalHealthList;
    const RestoreAnimalUniqueData* offer = FindBy(offers, &RestoreAnimalUniqueData::asset_id, animalId);
    if (offer) co_return SetAnimalHealthData(*offer);
    // No offer for this animal: it may be healthy again, and the health in the catalogue outdated.
    co_await AllAssetsData::instance()->RefetchAnimalHealth();
    if (turn.Counts() && IsShowing(animalHealthPopup, animalId)) GoOnWithoutOffer(animalId);
}

void WalletAnimalHealth::GoOnWithoutOffer(const std::string& animalId) {
    WalletPanelUi::instance()->ClosePopup();
    if (!IsWeak(animalId)) return withdrawTab->Set(true);
    const bool isNobodyWeak = RestoreAnimalData::instance()->pAnimalHealthList.empty();
    const std::string name = DetailsOf(animalId)->name;
    PopupPanel::ShowToast(isNobodyWeak ? "No Animal Health is below 80% !! "
                                       : name + "'s health cannot be restored at the moment.");
}

void WalletAnimalHealth::SetAnimalHealthData(const RestoreAnimalUniqueData& offer) {
    currentAnimal = offer;
    const std::string name = NameOf(offer), cost = CostText(offer), health = NumberText(offer.restored_health);
    animalHealthRestoreText->SetText(fmt::format("RESTORE YOUR {} HEALTH TO {}% INSTANTLY USING HVX", name, health));
    aniPayHRestoreText->SetText(cost + " HVX");
    aniHealthConfirmText->SetText(
        fmt::format("Your {}'s health will be restored to {}% for {} HVX", name, health, cost));
    animalHConfirmPayBtn->SetCaption(fmt::format("Pay {} HVX", cost));
}

// --- Restoring -------------------------------------------------------------------------------------------------------

Task<> WalletAnimalHealth::Restore() {
    const RestoreAnimalUniqueData offer = currentAnimal;
    if (!CanPay(offer)) co_return WalletPanelUi::instance()->ShowPopup(insufficientHvxPopup);
    const Response reply = co_await RestoreAnimalData::instance()->StartAnimalHealthRestore(offer);
    if (reply.success) LogRestoreHealthTransactionEvent(offer);
    const bool isAwaited = HasObject() && IsShowing(animalHealthRestoreConfirmPopup, offer.asset_id);
    if (isAwaited) WalletPanelUi::instance()->ClosePopup();
    if (!reply.success) co_return TellFailure(reply, offer);
    if (!isAwaited) co_return PopupPanel::ShowToast(SuccessText(offer), PopupMessageType::SUCCESS);
    PopupPanel::HideToast();  // hides the error of an earlier try
    aniHealthSuccessText->SetText(SuccessText(offer));
    WalletPanelUi::instance()->ShowPopup(animalHealthSuccessPanel);
}

}  // namespace harvale
