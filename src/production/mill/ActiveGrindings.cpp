#include "production/mill/ActiveGrindings.h"

#include "core/ports/ShownFarm.h"
#include "engine/base/ScopedFlag.h"
#include "production/mill/ActiveGrindingRow.h"
#include "server/HV_Requests.h"
#include "server/ShowFailure.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ActiveGrindings, Component, grindingRows, noActiveMiningObj, grindsLoader, visitorTxt,
                         networkError)

void ActiveGrindings::OnCreate() {
    networkError->onRetry.Add([this] { Run(LoadActiveGrindings()); });
}

void ActiveGrindings::OnEnable() {
    constexpr double secondsUntilReload = 60;
    networkError->Reset();
    Run(LoadActiveGrindings());
    reload = CallLater(secondsUntilReload, [this] { Run(LoadActiveGrindings()); });
}

void ActiveGrindings::OnDisable() {
    CancelCall(reload);
}

Task<> ActiveGrindings::LoadActiveGrindings() {
    const bool isOwnFarm = shownFarm == FarmType::PLAYER_FARM;
    visitorTxt->SetActive(!isOwnFarm);
    if (gettingGrinds || !isOwnFarm) co_return;
    const ScopedFlag asking(gettingGrinds);
    SetGrindings({});
    noActiveMiningObj->SetActive(false);
    networkError->Hide();
    grindsLoader->SetActive(true);
    const auto reply = co_await HV_Requests::instance()->GetGrindings();
    if (!HasObject()) co_return;
    grindsLoader->SetActive(false);
    if (!reply.success) {
        networkError->Show();
        co_return ShowFailure(reply);
    }
    const std::vector<CropGrinding> orders = reply.result ? reply.result->cropGrindings : std::vector<CropGrinding>();
    noActiveMiningObj->SetActive(orders.empty());
    onCounted.Raise(orders.size());
    SetGrindings(orders);
}

/// Hidden rows would count on: they are made anew when the list shows.
void ActiveGrindings::SetGrindings(const std::vector<CropGrinding>& orders) {
    if (!object().IsActive()) return;
    grindingRows->Show<ActiveGrindingRow>(
        orders, [](ActiveGrindingRow& row, const CropGrinding& order) { row.LoadActiveMiningData(order); });
}

}  // namespace harvale
