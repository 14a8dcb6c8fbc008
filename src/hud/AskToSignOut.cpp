#include "hud/AskToSignOut.h"

#include "analytics/MobileAnalyticsService.h"
#include "core/BusyButton.h"
#include "core/PopupPanel.h"
#include "engine/base/ScopedFlag.h"
#include "server/HV_Requests.h"
#include "server/Session.h"
#include "session/LoadGameData.h"
#include "session/SessionEvents.h"

namespace harvale {

Task<> AskToSignOut(Ref<Button> signOutBtn, Ref<Button> closeBtn) {
    const BusyButton leaving(signOutBtn);
    const ScopedFlag asked(*isSignOutAsked);
    closeBtn->SetInteractable(false);
    const Response reply = co_await HV_Requests::instance()->Logout();
    if (closeBtn) closeBtn->SetInteractable(true);
    if (!reply.success && reply.isLoggedIn) {
        // The tutorial keeps silent about everything else.
        if (PopupPanel::exists())
            PopupPanel::instance()->SetMiniNotification(reply.statusMessage, PopupMessageType::FAILURE);
        co_return;
    }
    // The session may have ended by itself, and somebody else may have signed in since: the waiting link is his.
    if (!reply.success && !SessionToken().empty()) co_return;
    MobileAnalyticsService::instance()->Forget();
    if (reply.success) LoadGameData::instance()->Logout();
}

}  // namespace harvale
