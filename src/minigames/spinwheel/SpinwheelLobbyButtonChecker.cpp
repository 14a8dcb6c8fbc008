#include "minigames/spinwheel/SpinwheelLobbyButtonChecker.h"

#include "core/constants/FeatureIdConst.h"
#include "session/LoadGameData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(SpinwheelLobbyButtonChecker, Component, thisNotificationCountHolder,
                         thisNotificationCounterText)

void SpinwheelLobbyButtonChecker::OnStart() {
    const bool isOn =
        LoadGameData::instance()->IsFeatureEnabledForCurrentPlatform(FeatureIdConst::FEATURE_SPIN_THE_WHEEL);
    if (!isOn) object().SetActive(false);
}

void SpinwheelLobbyButtonChecker::DisplayFreeSpinCount(int completedSpins) {
    thisNotificationCounterText->SetText("1");
    thisNotificationCountHolder->SetActive(completedSpins == 0);
}

}  // namespace harvale
