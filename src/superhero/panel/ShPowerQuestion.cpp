#include "superhero/panel/ShPowerQuestion.h"

#include "superhero/house/ShHouse.h"
#include "superhero/house/ShHouseManager.h"
#include "superhero/panel/ShHouseUi.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ShPowerQuestion, Panel, turnsOn, yesBtn)

void ShPowerQuestion::OnStart() {
    yesBtn->onClick.Add([this] { return Switch(); });
}

void ShPowerQuestion::OnClosing() {
    ShHouseUi::instance()->SetShPowerToggle();
}

/// Stays open when the powers can't be switched now.
Task<> ShPowerQuestion::Switch() {
    if (!ShHouseManager::instance()->CanSwitchPower(turnsOn)) co_return;
    co_await ShHouse::instance()->UpdateShPowers(turnsOn);
    if (!HasObject()) co_return;
    ShHouseUi::instance()->SetShPowerToggle();
    Close();
}

}  // namespace harvale
