#include "mining/panel/MiningManager.h"

#include <fmt/format.h>

#include "core/BusyButton.h"
#include "core/PopupPanel.h"
#include "core/constants/SceneNames.h"
#include "engine/scene/World.h"
#include "engine/text/Numbers.h"
#include "mining/HandOffs.h"
#include "mining/panel/MiningPanelUi.h"
#include "server/HV_Requests.h"
#include "server/ShowFailure.h"
#include "session/Deeds.h"
#include "session/LoadGameData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(MiningManager, Component, selectedHvxMine)

namespace {

using HvxMineType = HvxMineCard::HvxMineType;
using MineType = ActiveMineCard::MineType;

Ref<HV_Requests> Server() {
    return HV_Requests::instance();
}

/// The player may have left the farm meanwhile.
void TellSuccess(const std::string& text) {
    if (PopupPanel::exists()) PopupPanel::instance()->SetMessage(text, PopupMessageType::SUCCESS);
}

Task<Response> AskForHvx(HvxMineType type, std::string assetId, int qty, double difficulty) {
    if (type == HvxMineType::v2) {
        const Response reply = co_await Server()->MineHVX(assetId, qty);
        co_return reply;
    }
    const Response reply = co_await Server()->ConvertExtractToGc(assetId, qty, difficulty);
    co_return reply;
}

/// What is told of it: the extract, or the HVX that an order of goods gives.
DoneDeed DeedOf(const HvxMineCard& card, int qty) {
    if (card.hvxMineType == HvxMineType::v1) return {Deed::ExtractConverted, card.assetId, double(qty)};
    return {Deed::GoodsMined, "hvx", RoundHalfEven(card.GetTotalMinableValue() * qty, 2)};
}

}  // namespace

// --- Chosen cards ----------------------------------------------------------------------------------------------------

void MiningManager::SelectAssetToStartHvxMine(Ref<HvxMineCard> card) {
    selectedHvxMine = card;
    MiningPanelUi::instance()->ShowHvxMineUi(card);
}

// --- Starting --------------------------------------------------------------------------------------------------------

Task<> MiningManager::HvxMining(Ref<HvxMineCard> card, int qty) {
    const Ref<MiningPanelUi> panel = MiningPanelUi::instance();
    const BusyButton busy(panel->samc_mineBtn);
    const DoneDeed deed = DeedOf(*card, qty);
    const Response reply = co_await AskForHvx(card->hvxMineType, card->assetId, qty, panel->difficulty);
    if (reply.success) {
        TellDeed(deed);
        TellSuccess("Mining Started");
    } else {
        ShowFailure(reply);
    }
    if (!panel) co_return;
    co_await panel->SetupActiveHvxMiningList();
    if (reply.success && panel) panel->LeaveHvxMineUi(card);
}

// --- Collecting ------------------------------------------------------------------------------------------------------

Task<> MiningManager::CollectMine(Ref<ActiveMineCard> card) {
    const BusyButton busy(card->collectBtn);
    const std::string collected = fmt::format("Collected {} HVX", NumberText(card->hvxValue));
    const Response reply = co_await Server()->CollectHVXFromMining(std::to_string(card->mineId), card->hvxMineType);
    if (!reply.success) co_return ShowFailure(reply);
    TellSuccess(collected);
    if (card) MiningPanelUi::instance()->RemoveCollectedMineCard(card);
}

}  // namespace harvale
