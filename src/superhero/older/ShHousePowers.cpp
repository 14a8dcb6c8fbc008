#include "superhero/older/ShHousePowers.h"

#include <algorithm>

#include "core/Cover.h"
#include "core/PopupPanel.h"
#include "server/records/Farm.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "superhero/house/ShHouse.h"
#include "superhero/older/OwnedHeroes.h"
#include "superhero/older/ShHousePanel.h"
#include "superhero/older/ShPowerAssetCard.h"
#include "superhero/older/ShRoomStrip.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ShHousePowers, Component, powerCards, powerSwitchPanel, noShPanel, emptyShRoomAssetPanel,
                         loaderUi, emptyShRoomText, shPowerStatusTxt, emptyShRoomButton, toggleButton,
                         shPowerInfoButton, powerTurnOnButton, powerTurnOffButton, toggleSwitch, usingPowerRulePopup,
                         shPowerDisablePopup, isPowerEnabled)

std::vector<SHRoomAsset> CountHeroes(const std::vector<ShRoom>& rooms) {
    std::vector<SHRoomAsset> heroes;
    for (const ShRoom& room : rooms) {
        for (const std::string& hero : {room.maleSh, room.femaleSh}) {
            if (hero.empty()) continue;
            const auto known = std::ranges::find(heroes, hero, &SHRoomAsset::assetId);
            known == heroes.end() ? heroes.push_back({hero, 1}) : void(++known->count);
        }
    }
    return heroes;
}

void ShHousePowers::OnStart() {
    toggleButton->onClick.Add([this] { ShPowerInfo(); });
    shPowerInfoButton->onClick.Add([this] { ShPowerInfo(); });
    powerTurnOnButton->onClick.Add([this] { return EnablePower(); });
    powerTurnOffButton->onClick.Add([this] { return DisablePower(); });
    emptyShRoomButton->onClick.Add([this] { HelpOut(); });
}

void ShHousePowers::PowerPanelEnable() {
    const bool isAnybodyThere = !AllAssetsData::instance()->GetAssetsDataInShed(AssetIds::SUPER_HERO_SHED_ID).empty();
    powerSwitchPanel->SetActive(isAnybodyThere);
    noShPanel->SetActive(!isAnybodyThere);
}

void ShHousePowers::RefreshShRoomPowerCards(bool isInitialLoad) {
    shRoomAssetList = CountHeroes(ShHouse::GetShRooms());
    powerCards->Show<ShPowerAssetCard>(shRoomAssetList, [](ShPowerAssetCard& card, const SHRoomAsset& hero) {
        card.SetShPowerCardData(hero.assetId, hero.count);
    });
    UpdateShRoomInitialPanel();
    if (!isInitialLoad) return;
    ShowPower(ShHouse::isPowerOn);
    if (shRoomAssetList.empty() && isPowerEnabled) Run(DisablePower());
}

// --- Nobody at work --------------------------------------------------------------------------------------------------

void ShHousePowers::UpdateShRoomInitialPanel() {
    const bool ownsAny = !OwnedGen0Sh(true).empty() || !OwnedGen0Sh(false).empty();
    emptyShRoomAssetPanel->SetActive(shRoomAssetList.empty());
    emptyShRoomText->SetText(ownsAny ? "No Superheros in the room" : "No Superheros in your account");
    emptyShRoomButton->SetCaption(ownsAny ? "Add" : "Buy Now");
}

/// Lets the player choose a superhero for the first room, a man if he has one. If he has none at all, opens the mining
/// panel.
void ShHousePowers::HelpOut() {
    const bool hasMale = !OwnedGen0Sh(true).empty();
    if (hasMale || !OwnedGen0Sh(false).empty())
        ShRoomStrip::instance()->ActivateAddShRoomSlot(1, hasMale);
    else
        ShHousePanel::instance()->GoToAssetMining();
}

// --- The switch ------------------------------------------------------------------------------------------------------

void ShHousePowers::ShPowerInfo() {
    (isPowerEnabled ? shPowerDisablePopup : usingPowerRulePopup)->Open();
}

void ShHousePowers::ShowPower(bool isOn) {
    shPowerStatusTxt->SetText(isOn ? "TURNED ON" : "TURNED OFF");
    if (isPowerEnabled == isOn) return;
    isPowerEnabled = isOn;
    toggleSwitch->SetDefault(!isOn);
    toggleSwitch->Switching();
}

Task<> ShHousePowers::EnablePower() {
    usingPowerRulePopup->Close();
    if (shRoomAssetList.empty()) {
        PopupPanel::ShowToast("No Superheros in the room, Add superheros to enable power");
        co_return;
    }
    co_await UpdateShPowers(true);
}

Task<> ShHousePowers::DisablePower() {
    shPowerDisablePopup->Close();
    if (!CheckIfSuperherosAreFed()) {
        PopupPanel::ShowToast("Feed the superheros to disable the power");
        co_return;
    }
    co_await UpdateShPowers(false);
}

/// Afterwards the switch shows the state that `ShHouse` knows, even if the request has failed.
Task<> ShHousePowers::UpdateShPowers(bool isOn) {
    if (loaderUi->IsActiveSelf()) co_return;  // opened anew before the reply, the panel would ask again
    const Cover cover(loaderUi);
    co_await ShHouse::instance()->UpdateShPowers(isOn);
    if (HasObject()) ShowPower(ShHouse::isPowerOn);
}

}  // namespace harvale
