// The page with all that runs.

#include <fmt/format.h>

#include "mining/ActiveAssetMiningData.h"
#include "mining/panel/MiningPanelUi.h"

namespace harvale {
namespace {

using Data = ActiveAssetMiningData;

}  // namespace

Task<> MiningPanelUi::LoadActiveMinings() {
    activeMiningsMissing->Hide();
    co_await Data::instance()->LoadAll();
}

/// The cards of what is over go. The others stand by kind, whichever list has come first.
void MiningPanelUi::ShowActiveMinings(Data::ListOf list) {
    const std::vector<RunningMining>& minings = Data::instance()->Minings(list);
    FillCards(activeMineableList, minings, "mining/panel/ActiveMineCard", activeMiningCardsContentHolder);
    std::erase_if(activeMineableList, [&](const Ref<ActiveMineCard>& card) {
        const bool isOver = Data::ListWith(card->mining) == list &&
                            std::ranges::none_of(minings, [&](const auto& mining) { return card->Shows(mining); });
        if (isOver) GameObject::Destroy(Ref<GameObject>(card->object()));
        return isOver;
    });
    std::ranges::stable_sort(activeMineableList, {}, [](const Ref<ActiveMineCard>& card) { return card->mining.kind; });
    for (const Ref<ActiveMineCard>& card : activeMineableList) card->object().SetAsLastSibling();
    ShowActiveCount();
    if (list == Data::HVX) OnActiveMiningHVXStatus->Raise(!minings.empty(), int(minings.size()), "HVX");
}

/// Until the panel closes.
Routine MiningPanelUi::MoveBars() {
    while (true) {
        co_await Seconds(1);
        for (const Ref<ActiveMineCard>& card : activeMineableList) card->ShowProgress();
    }
}

void MiningPanelUi::RemoveCollectedMineCard(Ref<ActiveMineCard> card) {
    Data::instance()->Remove(card->mining);
}

bool MiningPanelUi::IsHvxMiningRunning() const {
    return !Data::instance()->Minings(Data::HVX).empty();
}

/// What could not be had is offered to be asked for again: nobody shall think that nothing runs.
void MiningPanelUi::ShowActiveCount() {
    activeMiningsCountTxt->SetText(fmt::format("Active  • {}", activeMineableList.size()));
    activeMiningsBadge->SetActive(!activeMineableList.empty());
    activeMiningsBadge->GetComponentInChildren<Text>(true)->SetText(std::to_string(activeMineableList.size()));
    Data::instance()->IsAnyMissing() ? activeMiningsMissing->Show() : activeMiningsMissing->Hide();
    UpdateFilter();
}

}  // namespace harvale
