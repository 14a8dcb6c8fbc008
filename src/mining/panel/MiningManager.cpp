#include "mining/panel/MiningManager.h"

#include <fmt/format.h>

#include "core/BusyButton.h"
#include "core/Cover.h"
#include "core/PopupPanel.h"
#include "core/constants/SceneNames.h"
#include "engine/scene/World.h"
#include "engine/text/Numbers.h"
#include "mining/HandOffs.h"
#include "mining/SettleStart.h"
#include "mining/jobs/DynamicLinkCreator.h"
#include "mining/panel/MiningPanelUi.h"
#include "mining/station/AssetMiningData.h"
#include "server/HV_Requests.h"
#include "server/ShowFailure.h"
#include "session/Deeds.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(MiningManager, Component, selectedHvxMine, selectedAssetMine, selectedActiveMine)

namespace {

using HvxMineType = HvxMineCard::HvxMineType;
using MineType = ActiveMineCard::MineType;

Ref<HV_Requests> Server() {
    return HV_Requests::instance();
}

/// The player may have left the farm meanwhile.
void TellSuccess(const std::string& text) {
    PopupPanel::Say(text, PopupMessageType::SUCCESS);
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

struct AssetOrder {
    std::string assetId;
    double energy = 0, hvx = 0, games = 0;
    bool isStaged = false, isSh = false;
};

Task<Response> AskForAsset(AssetOrder order) {
    if (order.isStaged) {
        const Response reply = co_await Server()->StartAssetMining(order.assetId, order.energy, order.hvx, order.games);
        co_return reply;
    }
    const Response reply = co_await Server()->ConvertGcToAsset(order.assetId, order.hvx, order.isSh);
    co_return reply;
}

Task<Response> AskToCollect(MineType type, int mineId, std::string hvxMineType) {
    if (type == MineType::ASSET_MINE) {
        const Response reply = co_await Server()->CollectAssetFromMining(mineId);
        co_return reply;
    }
    if (type == MineType::PRO_ASSET_MINE) {
        const Response reply = co_await Server()->CollectProAssetFromMining(mineId);
        co_return reply;
    }
    const Response reply = co_await Server()->CollectHVXFromMining(std::to_string(mineId), hvxMineType);
    co_return reply;
}

/// "" where the server has its own words for it.
std::string CollectedText(const ActiveMineCard& card) {
    if (card.mineType == MineType::ASSET_MINE) return "";
    if (card.mineType == MineType::PRO_ASSET_MINE) return "Collected " + card.assetName;
    return fmt::format("Collected {} HVX", NumberText(card.hvxValue));
}

}  // namespace

// --- Chosen cards ----------------------------------------------------------------------------------------------------

void MiningManager::SelectAssetToStartHvxMine(Ref<HvxMineCard> card) {
    selectedHvxMine = card;
    MiningPanelUi::instance()->ShowHvxMineUi(card);
}

void MiningManager::SelectAssetToStartMine(Ref<AssetMineCard> card) {
    selectedAssetMine = card;
    MiningPanelUi::instance()->ShowAssetMineUi(card);
}

void MiningManager::SelectMineToPlay(Ref<ActiveMineCard> card) {
    selectedActiveMine = card;
    MiningPanelUi::instance()->ShowPlayMineUi();
}

void MiningManager::SelectMineToHire(Ref<ActiveMineCard> card) {
    selectedActiveMine = card;
    Run(MiningPanelUi::instance()->ShowHireMineUi());
}

void MiningManager::SelectMineToShare(Ref<ActiveMineCard> card) {
    Run(DynamicLinkCreator::CreateSharingLinkAsync(card->jobId, card->isPrivate));
}

// --- Starting --------------------------------------------------------------------------------------------------------

Task<> MiningManager::HvxMining(Ref<HvxMineCard> card, int qty) {
    const Ref<MiningPanelUi> panel = MiningPanelUi::instance();
    const BusyButton busy(panel->samc_mineBtn);
    const DoneDeed deed = DeedOf(*card, qty);
    const Response answer = co_await AskForHvx(card->hvxMineType, card->assetId, qty, panel->difficulty);
    const Response reply = co_await SettleStart(answer);
    if (reply.success) {
        TellDeed(deed);
        TellSuccess("Mining Started");
    } else {
        ShowFailure(reply);
    }
    if (!panel) co_return;
    co_await panel->SetupActiveHvxMiningList();
    if (reply.success && panel) panel->LeavePane(card);
}

Task<> MiningManager::AssetMining(Ref<AssetMineCard> card) {
    const Ref<MiningPanelUi> panel = MiningPanelUi::instance();
    const BusyButton busy(panel->sam_startMineBtn);
    const bool isStaged = bool(card->stages);
    const Response answer = co_await AskForAsset(
        {card->assetId, card->energyValue, card->hvxValue, card->gameTimeRequired, isStaged, card->isSh});
    const Response reply = co_await SettleStart(answer);
    reply.success ? TellSuccess(reply.statusMessage) : ShowFailure(reply);
    if (!panel) co_return;
    co_await (isStaged ? panel->SetupActiveAssetMiningList() : panel->SetupActiveProAssetMiningList());
    if (reply.success && panel) panel->LeavePane(card);
}

// --- Collecting ------------------------------------------------------------------------------------------------------

Task<> MiningManager::CollectMine(Ref<ActiveMineCard> card) {
    const BusyButton busy(card->collectBtn);
    const std::string collected = CollectedText(*card);
    const Response reply = co_await AskToCollect(card->mineType, card->mineId, card->hvxMineType);
    if (!reply.success) {
        ShowFailure(reply);
        if (card && !reply.isAnswered) co_await MiningPanelUi::instance()->ReloadListOf(card->mineType);
        co_return;
    }
    TellSuccess(collected.empty() ? reply.statusMessage : collected);
    if (card) MiningPanelUi::instance()->RemoveCollectedMineCard(card);
}

// --- Stages ----------------------------------------------------------------------------------------------------------

Task<> MiningManager::PlayMining(Ref<ActiveMineCard> card) {
    const Ref<MiningPanelUi> panel = MiningPanelUi::instance();
    const MineableAssetData* asset = AssetMiningData::Find(card->assetId);
    // An asset that left the list meanwhile is played for all the same.
    const double hours = asset ? asset->details.stageTime : card->timeRequiredPerStage;
    const double fee = asset ? asset->details.stageFee : 0;
    const Cover cover(panel->loadingPanel);
    const auto reply = co_await Server()->StartSelfMining(card->mineId);
    if (!reply.success || !reply.result) co_return ShowFailure(reply);
    if (!panel) co_return;
    HandOffs::AddTask(true, reply.result->id, hours, fee);
    World::Get().LoadSceneInBackground(FisihingSignPanelConst::FISHING_SCENE);
}

Task<> MiningManager::HireMining(Ref<ActiveMineCard> card, bool isPrivate, bool isForAll) {
    const DoneDeed deed{Deed::JobPosted, card->assetId, isForAll ? double(card->totalStage - card->currentStage) : 1};
    const auto reply = co_await Server()->PostMiningJob(card->mineId, card->currentStage + 1, isPrivate, isForAll);
    if (reply.success && reply.result) {
        TellDeed(deed);
        if (card) card->UpdateMineJobStatus(reply.result->id, isPrivate);
        co_return;
    }
    ShowFailure(reply);
    if (MiningPanelUi::exists()) co_await MiningPanelUi::instance()->SetupActiveAssetMiningList();
}

Task<> MiningManager::CancelMining(Ref<ActiveMineCard> card) {
    const BusyButton busy(card->cancelBtn);
    const auto reply = co_await Server()->CancelMiningJob(card->mineId, card->currentStage + 1);
    if (!reply.success) {
        ShowFailure(reply);
        if (card && !reply.isAnswered) co_await MiningPanelUi::instance()->ReloadListOf(card->mineType);
        co_return;
    }
    if (card) card->ReActiveMine();
}

}  // namespace harvale
