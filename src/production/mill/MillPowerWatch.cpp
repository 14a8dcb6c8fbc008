#include "production/mill/MillPowerWatch.h"

#include <fmt/format.h>

#include "core/PopupPanel.h"
#include "core/ports/Lobby.h"
#include "production/mill/GrindingRules.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"

namespace harvale {
namespace {

/// False in the lobby and behind a panel, where the player would not see the warning.
bool CanWarn() {
    return !lobbyPort.isInLobby() && PopupPanel::instance()->CanShowPopup(true);
}

void Warn(int leastPower) {
    PopupPanel::instance()->SetMessage(
        {.message = fmt::format("Stock up your barn with min {} power to keep your \nfeed mill running", leastPower),
         .messageType = PopupMessageType::WARNING,
         .title = "Power reserves are low",
         .isActionRequired = true,
         .actionType = PopupActionType::BUY,
         .asset = AssetIds::POWER,
         .learnEnable = true,
         .url = AllAssetsData::instance()->launchData->settings.web_View_Urls.poweruseBlog});
}

}  // namespace

HARVALE_DEFINE_COMPONENT(MillPowerWatch, Component)

Routine MillPowerWatch::CheckPowerAvability() {
    constexpr double secondsBeforeCheck = 30, secondsBetweenChecks = 1800;
    if (!AllAssetsData::exists() || !isPowerConsumptionRequired()) co_return;
    const int leastPower = AllAssetsData::instance()->launchData->settings.mill_power_config->min_balance;
    while (true) {
        co_await Seconds(secondsBeforeCheck);
        const bool isLow = AllAssetsData::instance()->GetAvailableBal(AssetIds::POWER) < leastPower;
        if (isLow && CanWarn()) co_return Warn(leastPower);
        co_await Seconds(secondsBetweenChecks);
    }
}

}  // namespace harvale
