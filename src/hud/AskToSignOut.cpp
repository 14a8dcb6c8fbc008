#include "hud/AskToSignOut.h"

#include "analytics/MobileAnalyticsService.h"
#include "core/PopupPanel.h"
#include "engine/base/ScopedFlag.h"
#include "server/HV_Requests.h"
#include "server/Session.h"
#include "session/LoadGameData.h"
#include "session/SessionEvents.h"

namespace harvale {

Task<> AskToSignOut(Ref<Button> closeBtn) {
    const ScopedFlag asked(*isSignOutAsked);
    closeBtn->SetInteractable(false);
    const Response reply = co_await HV_Requests::instance()->Logout();
    if (closeBtn) closeBtn->SetInteractable(true);
    if (!reply.success && reply.isLoggedIn) {
        // Uses a mini notification, as the tutorial shows no other messages.
        if (PopupPanel::exists())
            PopupPanel::instance()->SetMiniNotification(reply.statusMessage, PopupMessageType::FAILURE);
        co_return;
    }
    // Keeps the waiting link if the session had already ended and another player has signed in since: the link is his.
    if (!reply.success && !SessionToken().empty()) co_return;
    MobileAnalyticsService::instance()->Forget();
    if (reply.success) LoadGameData::instance()->Logout();
}

}  // namespace harvale
