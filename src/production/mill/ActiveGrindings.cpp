#include "production/mill/ActiveGrindings.h"

#include "core/PopupPanel.h"
#include "core/ports/ShownFarm.h"
#include "engine/base/Clock.h"
#include "production/mill/ActiveGrindingRow.h"
#include "server/HV_Requests.h"
#include "server/ShowFailure.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ActiveGrindings, Component, grindingRows, noActiveMiningObj, grindsLoader, networkError)

void ActiveGrindings::OnCreate() {
    networkError->onRetry.Add([this] { Run(LoadActiveGrindings()); });
}

void ActiveGrindings::OnEnable() {
    constexpr double secondsBetween = 60;
    networkError->Reset();
    SetGrindings({});
    noActiveMiningObj->SetActive(false);
    const bool hasJustCome = frameOfAnswer == Clock::Get().FrameCount();  // loaded right before the list opened
    hasJustCome ? ShowAnswer() : Run(LoadActiveGrindings());
    reload = CallEvery(secondsBetween, secondsBetween, [this] { Run(LoadActiveGrindings()); });
}

void ActiveGrindings::OnDisable() {
    CancelCall(reload);
}

Task<> ActiveGrindings::LoadActiveGrindings() {
    if (shownFarm != FarmType::PLAYER_FARM) co_return;
    const Latest::Turn turn = loads.Begin(grindsLoader);
    networkError->Hide();
    const auto reply = co_await HV_Requests::instance()->GetGrindings();
    if (!turn.Counts()) co_return;
    answer = reply;
    frameOfAnswer = Clock::Get().FrameCount();
    ShowAnswer();
}

void ActiveGrindings::ShowAnswer() {
    if (!answer.success) {
        if (grindingRows->Count() > 0) return;  // the old rows count on until the reload in a minute
        noActiveMiningObj->SetActive(false);
        networkError->Show();
        // Keeps an older toast, which may tell what became of an order.
        if (object().IsActive() && !PopupPanel::IsToastShown()) ShowFailure(answer);
        return;
    }
    const std::vector<CropGrinding> orders = answer.result ? answer.result->cropGrindings : std::vector<CropGrinding>();
    SetGrindings(orders);
    ShowCount(orders.size());
}

/// Skips a hidden list, whose rows would count on: it is filled when it shows.
void ActiveGrindings::SetGrindings(const std::vector<CropGrinding>& orders) {
    if (!object().IsActive()) return;
    grindingRows->Show<ActiveGrindingRow>(orders, [this](ActiveGrindingRow& row, const CropGrinding& order) {
        row.onFinished.RemoveAll();
        row.onFinished.Add([this] { OnOrderDone(); });
        row.LoadActiveMiningData(order);
    });
}

void ActiveGrindings::ShowCount(size_t orders) {
    noActiveMiningObj->SetActive(orders == 0);
    onCounted.Raise(orders);
}

/// Counts the rows that are left when one has finished.
void ActiveGrindings::OnOrderDone() {
    size_t left = 0;
    for (size_t place = 0; place < grindingRows->Count(); ++place) left += (*grindingRows)[place]->IsActiveSelf();
    ShowCount(left);
}

}  // namespace harvale
