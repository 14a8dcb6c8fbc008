#pragma once
/// The superheroes of the older panel who are at work, what they do for the farm, and the switch of their powers. It
/// stays where it is until the player has answered a question and the server has agreed.

#include "core/Panel.h"
#include "core/widgets/CardList.h"
#include "core/widgets/ToggleSwitch.h"
#include "engine/scene/Singletons.h"
#include "server/records/Farm.h"

namespace harvale {

/// How many rooms one of the heroes has.
struct SHRoomAsset {
    std::string assetId;
    int count = 0;
};
/// In the order in which they appear.
std::vector<SHRoomAsset> CountHeroes(const std::vector<ShRoom>& rooms);

class ShHousePowers : public SingletonMono<ShHousePowers> {
    HARVALE_COMPONENT(ShHousePowers)
public:
    void PowerPanelEnable();
    /// `isInitialLoad`: the panel has just been opened. Powers that nobody uses any more then go off.
    void RefreshShRoomPowerCards(bool isInitialLoad);

protected:
    void OnStart() override;

private:
    void UpdateShRoomInitialPanel();
    void HelpOut();
    void ShPowerInfo();
    void ShowPower(bool isOn);
    Task<> EnablePower();
    Task<> DisablePower();
    Task<> UpdateShPowers(bool isOn);

    Needed<CardList> powerCards;
    Needed<GameObject> powerSwitchPanel, noShPanel, emptyShRoomAssetPanel, loaderUi;
    Needed<Text> emptyShRoomText, shPowerStatusTxt;
    Needed<Button> emptyShRoomButton, toggleButton, shPowerInfoButton, powerTurnOnButton, powerTurnOffButton;
    Needed<ToggleSwitch> toggleSwitch;
    Needed<Panel> usingPowerRulePopup, shPowerDisablePopup;

    std::vector<SHRoomAsset> shRoomAssetList;
    bool isPowerEnabled = false;
};

}  // namespace harvale
