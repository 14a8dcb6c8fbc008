#pragma once
/// Keeps a button busy while a request runs: its label gives way to a spinner, and taps are ignored.
///
///     Task<> ProfileFarm::Save(std::string name) {
///         const BusyButton busy(saveBtn);
///         const Response reply = co_await HV_Requests::instance()->SetFarmName(name);
///         if (!reply.success) co_return ShowFailure(reply);
///     }
///
/// Several requests may share a button. It may be destroyed before the reply comes.

#include "core/Held.h"
#include "engine/ui/Button.h"

namespace harvale {

class [[nodiscard]] BusyButton : Held<Button> {
public:
    explicit BusyButton(Ref<Button> button) : Held(button) {
        if (button) button->SetBusy(true);
    }
    ~BusyButton() {
        if (const Ref<Button> free = Release()) free->SetBusy(false);
    }
};

}  // namespace harvale
