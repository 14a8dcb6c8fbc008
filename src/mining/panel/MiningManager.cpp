#include "mining/panel/MiningManager.h"

#include "core/Cover.h"
#include "core/PopupPanel.h"
#include "engine/text/Numbers.h"
#include "mining/ActiveAssetMiningData.h"
#include "mining/Minings.h"
#include "mining/jobs/DynamicLinkCreator.h"
#include "mining/panel/MiningPanelUi.h"
#include "server/ShowFailure.h"
#include "session/LoadGameData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(MiningManager, Component, selectedHvxMine, selectedAssetMine, selectedActiveMine)

namespace {

using HvxMineType = HvxMineCard::HvxMineType;

/// Shows the failure and reloads the costs: the panel may have shown old ones.
void FollowRefusal(const Response& reply, const Ref<MiningPanelUi>& panel) {
    if (panel) panel->AskForCosts();
    ShowFailure(reply);
}

Task<Response> Start(const HvxMineCard& card, int qty, double difficulty) {
    return card.hvxMineType == HvxMineType::v1 ? Minings::ConvertExtract(card.assetId, qty, difficulty)
                                               : Minings::OrderGoods(card.assetId, qty, card.GetTotalMinableValue());
}

Task<Response> Start(const AssetMineCard& card) {
    return card.stages ? Minings::StartAsset(card.assetId, card.energyValue, card.hvxValue, card.gameTimeRequired)
                       : Minings::StartProAsset(card.assetId, card.hvxValue, card.isSh);
}

/// Message after collecting. "" for an asset that was mined in stages: then the server's message is shown.
std::string CollectedText(const ActiveMineCard& card) {
    if (card.mining.kind == RunningMining::Kind::ASSET_MINE) return "";
    return "Collected " + (card.mining.IsHvx() ? NumberText(card.mining.hvx) + " HVX" : card.assetName);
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
    MiningPanelUi::instance()->ShowHireMineUi();
}

Task<> MiningManager::SelectMineToShare(Ref<ActiveMineCard> card) {
    return DynamicLinkCreator::CreateSharingLinkAsync(card->mining.jobId, card->mining.isPrivate);
}

// --- Starting --------------------------------------------------------------------------------------------------------

Task<> MiningManager::HvxMining(Ref<HvxMineCard> card, int qty) {
    const Ref<MiningPanelUi> panel = MiningPanelUi::instance();
    const Response reply = co_await Start(*card, qty, LoadGameData::instance()->difficulty);
    if (!reply.success) co_return FollowRefusal(reply, panel);
    PopupPanel::ShowToast("Mining Started", PopupMessageType::SUCCESS);
    if (!panel) co_return;
    co_await ActiveAssetMiningData::instance()->Load(ActiveAssetMiningData::HVX);
    if (panel) panel->LeavePane(card);
}

Task<> MiningManager::AssetMining(Ref<AssetMineCard> card) {
    const Ref<MiningPanelUi> panel = MiningPanelUi::instance();
    const auto list = card->stages ? ActiveAssetMiningData::ASSETS : ActiveAssetMiningData::PRO_ASSETS;
    const Response reply = co_await Start(*card);
    if (!reply.success) co_return FollowRefusal(reply, panel);
    PopupPanel::ShowToast(reply.statusMessage, PopupMessageType::SUCCESS);
    if (!panel) co_return;
    co_await ActiveAssetMiningData::instance()->Load(list);
    if (panel) panel->LeavePane(card);
}

// --- Running minings -------------------------------------------------------------------------------------------------

Task<> MiningManager::CollectMine(Ref<ActiveMineCard> card) {
    const std::string collected = CollectedText(*card);
    const Response reply = co_await Minings::Collect(card->mining);
    if (!reply.success) co_return ShowFailure(reply);
    PopupPanel::ShowToast(collected.empty() ? reply.statusMessage : collected, PopupMessageType::SUCCESS);
}

Task<> MiningManager::PlayMining(Ref<ActiveMineCard> card) {
    const Ref<MiningPanelUi> panel = MiningPanelUi::instance();
    const RunningMining mining = card->mining;
    const Cover cover(panel->loadingPanel);
    const auto reply = co_await Minings::Play(mining);
    if (!reply.success || !reply.result) co_return ShowFailure(reply);
    if (panel && panel->isOpened) Minings::GoToLake(mining, *reply.result);
}

Task<> MiningManager::HireMining(Ref<ActiveMineCard> card, bool isPrivate, bool isForAll) {
    const Response reply = co_await Minings::Hire(card->mining, isPrivate, isForAll);
    if (!reply.success) ShowFailure(reply);
}

Task<> MiningManager::CancelMining(Ref<ActiveMineCard> card) {
    const Response reply = co_await Minings::Cancel(card->mining);
    if (!reply.success) ShowFailure(reply);
}

}  // namespace harvale
