#pragma once
/// Keeps a button busy while a request runs: its label gives way to a spinner, and taps are ignored.
///
///     Task<> ShopPanelUi::Buy() {
///         const BusyButton busy(buyBtn);
///         const Response reply = co_await HV_Requests::instance()->BuyPack(packId);
///         if (!reply.success) co_return ShowFailure(reply);
///     }
///
/// The button may be gone by the time the answer comes.

#include "engine/ui/Controls.h"

namespace harvale {

class BusyButton {
public:
    explicit BusyButton(Ref<Button> button) : button(button) {
        if (button) button->SetBusy(true);
    }
    ~BusyButton() {
        if (button) button->SetBusy(false);
    }
    BusyButton(const BusyButton&) = delete;

private:
    Ref<Button> button;
};

}  // namespace harvale
