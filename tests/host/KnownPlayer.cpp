#include "host/KnownPlayer.h"

#include "core/constants/StoredSettingsConst.h"

namespace harvale {

void KeepSession(SettingsStore& settings, localserver::LocalServer& server) {
    const localserver::Session session = server.OwnSession();
    settings.SetText("token", session.token);
    settings.SetText("uid", session.uid);
    settings.SetInteger("PlayerId", int(session.playerId));
    settings.SetInteger("NUXSCROLL", 1);
}

void MarkToursSeen(SettingsStore& settings) {
    using Key = StoredSettingsConst;
    for (const char* flag :
         {Key::GAME_INTRO, Key::GAME_INTRO_WELCOME_BACK, Key::SHOP_ONBOARDING, Key::INVENTORY_ONBOARDING,
          Key::WALLET_ONBOARDING, Key::MILLOWNER_POWERCONSUMPTION_ONBOARDING, Key::STORAGE_POWERCONSUMPTION_ONBOARDING,
          Key::STORAGE_GREASECONSUMPTION_ONBOARDING, Key::RESTORE_ANIMAL_SHED_ONBOARDING,
          Key::RESTORE_ANIMAL_BARN_ONBOARDING, Key::AVATAR_JOBS_ONBOARDING, Key::AVATAR_STATUS_ONBOARDING,
          Key::NOTIFICATION_ONBOARDING, Key::WEED_REMOVAL_ONBOARDING, Key::KYC_DISCLAIMER}) {
        settings.SetInteger(flag, 1);
    }
    settings.SetInteger(Key::JOB_BOARD_INTRO, 3);
    settings.SetInteger(CustomNotificationConst::NOTIFICATION_DISPLAY_COUNT + std::string("4"), 1);
}

}  // namespace harvale
