// The page with all that runs.

#include "engine/base/Log.h"
#include "mining/panel/MiningPanelUi.h"
#include "server/HV_Requests.h"

namespace harvale {

Task<> MiningPanelUi::SetupActiveHvxMiningList() {
    const auto reply = co_await HV_Requests::instance()->GetActiveHVXMiningsStatus();
    if (!HasObject()) co_return;
    std::vector<ActiveHVXMiningData> minings;
    if (reply.success && reply.result)
        minings = *reply.result;
    else
        Log::Error("{}", reply.statusMessage);
    FillCards(activeMineableList, minings, "mining/panel/ActiveMineCard", activeMiningCardsContentHolder);
    ShowActiveCount();
    OnActiveMiningHVXStatus->Raise(!minings.empty(), int(minings.size()), "HVX");
}

void MiningPanelUi::RemoveCollectedMineCard(Ref<ActiveMineCard> card) {
    std::erase(activeMineableList, card);
    if (card) GameObject::Destroy(Ref<GameObject>(card->object()));
    ShowActiveCount();
}

void MiningPanelUi::ShowActiveCount() {
    activeMiningsCountTxt->SetText(fmt::format("Active  • {}", activeMineableList.size()));
    activeMiningsEmptyMsg->SetActive(activeMineableList.empty());
}

}  // namespace harvale
