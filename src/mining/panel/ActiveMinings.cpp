// The page with all that runs.

#include "core/ports/ShownFarm.h"
#include "engine/base/Log.h"
#include "mining/panel/MiningPanelUi.h"
#include "server/HV_Requests.h"
#include "session/practice/RoseFarmRequests.h"

namespace harvale {

using MineType = ActiveMineCard::MineType;

namespace {

/// None when the server can't be asked.
Task<Maybe<std::vector<ActiveHVXMiningData>>> FetchActiveHVXMiningList() {
    if (shownFarm == FarmType::COPLAYER_FARM) co_return std::vector<ActiveHVXMiningData>();
    if (shownFarm == FarmType::ROSE_FARM) co_return RoseFarmRequests::instance()->GetHVXMiningsList();
    const auto reply = co_await HV_Requests::instance()->GetActiveHVXMiningsStatus();
    if (!reply.success) Log::Error("{}", reply.statusMessage);
    co_return reply.success ? reply.result : std::nullopt;
}

}  // namespace

Task<> MiningPanelUi::LoadActiveMinings() {
    activeMiningsMissing->Hide();
    Task<> lists[] = {SetupActiveHvxMiningList(), SetupActiveProAssetMiningList(), SetupActiveAssetMiningList()};
    for (Task<>& list : lists) co_await list;
}

/// What could not be had is offered to be asked for again: nobody shall think that nothing runs.
void MiningPanelUi::TellLoaded(MineType kind, bool isThere) {
    isThere ? void(missingMinings.erase(kind)) : void(missingMinings.insert(kind));
    missingMinings.empty() ? activeMiningsMissing->Hide() : activeMiningsMissing->Show();
    UpdateFilter();
}

Task<> MiningPanelUi::SetupActiveHvxMiningList() {
    const Latest::Turn turn = hvxMinings.Begin();
    const Maybe<std::vector<ActiveHVXMiningData>> minings = co_await FetchActiveHVXMiningList();
    if (!turn.Counts()) co_return;
    if (minings) ShowActiveMinings(*minings, {MineType::V1_HVX_MINE, MineType::V2_HVX_MINE});
    TellLoaded(MineType::V1_HVX_MINE, bool(minings));
    const int count = minings ? int(minings->size()) : 0;
    OnActiveMiningHVXStatus->Raise(count > 0, count, "HVX");
}

Task<> MiningPanelUi::SetupActiveProAssetMiningList() {
    if (shownFarm == FarmType::ROSE_FARM) co_return;
    const Latest::Turn turn = proAssetMinings.Begin();
    const auto reply = co_await HV_Requests::instance()->GetActiveProAssetMinings();
    if (!turn.Counts()) co_return;
    if (reply.result) ShowActiveMinings(*reply.result, {MineType::PRO_ASSET_MINE});
    TellLoaded(MineType::PRO_ASSET_MINE, reply.success);
}

Task<> MiningPanelUi::SetupActiveAssetMiningList() {
    if (shownFarm == FarmType::ROSE_FARM) co_return;
    const Latest::Turn turn = assetMinings.Begin();
    const auto reply = co_await HV_Requests::instance()->GetActiveAssetMiningsStatus();
    if (!reply.success) Log::Error("{}", reply.statusMessage);
    if (!turn.Counts()) co_return;
    if (reply.success && reply.result) ShowActiveMinings(*reply.result, {MineType::ASSET_MINE});
    TellLoaded(MineType::ASSET_MINE, reply.success);
}

Task<> MiningPanelUi::ReloadListOf(MineType kind) {
    if (kind == MineType::ASSET_MINE) return SetupActiveAssetMiningList();
    return kind == MineType::PRO_ASSET_MINE ? SetupActiveProAssetMiningList() : SetupActiveHvxMiningList();
}

/// The cards of what is over go. The others stand by kind, whichever list has come first.
template <class Mining>
void MiningPanelUi::ShowActiveMinings(const std::vector<Mining>& minings, std::initializer_list<MineType> kinds) {
    FillCards(activeMineableList, minings, "mining/panel/ActiveMineCard", activeMiningCardsContentHolder);
    std::erase_if(activeMineableList, [&](const Ref<ActiveMineCard>& card) {
        const bool isOver = std::ranges::find(kinds, card->mineType) != kinds.end() &&
                            std::ranges::none_of(minings, [&](const Mining& mining) { return card->Shows(mining); });
        if (isOver) GameObject::Destroy(Ref<GameObject>(card->object()));
        return isOver;
    });
    std::ranges::stable_sort(activeMineableList, {}, [](const Ref<ActiveMineCard>& card) { return card->mineType; });
    for (const Ref<ActiveMineCard>& card : activeMineableList) card->object().SetAsLastSibling();
    ShowActiveCount();
}

/// Until the panel closes. What comes after a stage only the server knows.
Routine MiningPanelUi::MoveBars() {
    while (true) {
        co_await Seconds(1);
        bool isStageOver = false;
        for (const Ref<ActiveMineCard>& card : activeMineableList) {
            const bool isOver = card->ShowProgress();
            isStageOver = isStageOver || (isOver && card->mineType == MineType::ASSET_MINE);
        }
        if (isStageOver) Run(SetupActiveAssetMiningList());
    }
}

void MiningPanelUi::RemoveCollectedMineCard(Ref<ActiveMineCard> card) {
    std::erase(activeMineableList, card);
    if (card) GameObject::Destroy(Ref<GameObject>(card->object()));
    ShowActiveCount();
}

bool MiningPanelUi::IsHvxMiningRunning() const {
    return std::ranges::any_of(activeMineableList, [](const Ref<ActiveMineCard>& card) {
        return card->mineType == MineType::V1_HVX_MINE || card->mineType == MineType::V2_HVX_MINE;
    });
}

void MiningPanelUi::ShowActiveCount() {
    activeMiningsCountTxt->SetText(fmt::format("Active  • {}", activeMineableList.size()));
    activeMiningsBadge->SetActive(!activeMineableList.empty());
    activeMiningsBadge->GetComponentInChildren<Text>(true)->SetText(std::to_string(activeMineableList.size()));
    UpdateFilter();
}

}  // namespace harvale
