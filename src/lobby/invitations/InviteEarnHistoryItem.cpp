#include "lobby/invitations/InviteEarnHistoryItem.h"

#include "core/PopupPanel.h"
#include "engine/text/DateTime.h"
#include "server/HV_Requests.h"
#include "server/ShowFailure.h"

namespace harvale {
namespace {

std::string StatusText(std::string_view status) {
    if (status == "success") return "Completed";
    if (status == "pending") return "In progress";
    return status == "expired" ? "Expired" : "";
}

}  // namespace

HARVALE_DEFINE_COMPONENT(InviteEarnHistoryItem, Component, dateTxt, farmNameTxt, statusTxt, historyActionButton)

void InviteEarnHistoryItem::OnStart() {
    historyActionButton->onClick.Add([this] { return NotifyPlayer(); });
}

void InviteEarnHistoryItem::Init(const ReferralLadderHistoryItem& historyItem) {
    const bool isPending = historyItem.status == "pending";
    thisReferralId = historyItem.id;
    remindersLeftToday = historyItem.notifyLimitDaily + 1;  // 0 from the server means that one is left
    dateTxt->SetText(DateTime::Parse(historyItem.startAt).Text("dd MMM y"));
    farmNameTxt->SetText(historyItem.name);
    statusTxt->SetText(StatusText(historyItem.status));
    historyActionButton->object().SetActive(isPending && historyItem.notifyLimit > 0);
    historyActionButton->SetInteractable(remindersLeftToday > 0);
}

/// Sends a reminder. One that the server refuses doesn't count towards today's limit.
Task<> InviteEarnHistoryItem::NotifyPlayer() {
    if (remindersLeftToday <= 0) co_return;
    const Response reply = co_await HV_Requests::instance()->SendReferralNotification(thisReferralId);
    if (!reply.success) co_return ShowFailure(reply);
    --remindersLeftToday;
    PopupPanel::ShowToast(reply.statusMessage, PopupMessageType::SUCCESS);
}

}  // namespace harvale
