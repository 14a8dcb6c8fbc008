#pragma once
/// A row for an invited friend. While his invitation is pending, the player can send him reminders.

#include "engine/ui/Button.h"
#include "server/records/Referral.h"

namespace harvale {

class InviteEarnHistoryItem : public Component {
    HARVALE_COMPONENT(InviteEarnHistoryItem)
public:
    void Init(const ReferralLadderHistoryItem& historyItem);

protected:
    void OnStart() override;

private:
    Task<> NotifyPlayer();

    Needed<Text> dateTxt, farmNameTxt, statusTxt;
    Needed<Button> historyActionButton;
    int thisReferralId = 0;
    int remindersLeftToday = 0;
};

}  // namespace harvale
