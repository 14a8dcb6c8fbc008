#include "superhero/Components.h"

#include <fmt/format.h>

#include "core/ports/SuperheroHouse.h"
#include "farm/placing/DragRotHandler.h"
#include "farm/placing/ObjectMenu.h"
#include "superhero/house/ShHouse.h"
#include "superhero/house/ShHouseAnim.h"
#include "superhero/house/ShHouseManager.h"
#include "superhero/older/ShAssetCard.h"
#include "superhero/older/ShBreedingChamber.h"
#include "superhero/older/ShBreedingItem.h"
#include "superhero/older/ShBreedingList.h"
#include "superhero/older/ShBreedingWizard.h"
#include "superhero/older/ShHeroList.h"
#include "superhero/older/ShHousePanel.h"
#include "superhero/older/ShHousePowers.h"
#include "superhero/older/ShPowerAssetCard.h"
#include "superhero/older/ShRoomInfo.h"
#include "superhero/older/ShRoomStrip.h"
#include "superhero/older/ShTermsList.h"
#include "superhero/panel/BreedFeedStatusItem.h"
#include "superhero/panel/NewBreeding.h"
#include "superhero/panel/ShAddRoomOption.h"
#include "superhero/panel/ShBreedingCard.h"
#include "superhero/panel/ShBreedingTab.h"
#include "superhero/panel/ShCard.h"
#include "superhero/panel/ShHouseUi.h"
#include "superhero/panel/ShRoomsTab.h"

namespace harvale {
namespace {

/// Changes the "back to barn" button in the house's menu: removes it if there is no unit, and disables it if an
/// occupied room would close.
void OfferUnits(DragRotHandler& tapped, ObjectMenu& menu) {
    const auto back = menu.tiles.find(MenuTile::BackToBarn);
    if (tapped.Info().type != AssetType::House || back == menu.tiles.end() || !ShHouse::exists()) return;
    const Ref<ShHouse> house = ShHouse::instance();
    if (house->housesCount <= 0)
        menu.tiles.erase(back);
    else if (!house->CanDowngradeHouse())
        back->second.whyNot =
            fmt::format("Free up room number: {} to send your superhero house back to barn", house->GetMaxActiveRoom());
}

}  // namespace

void RegisterSuperheroComponents() {
    RegisterComponents<ShHouse, ShHouseAnim, ShHouseManager>();
    RegisterComponents<BreedFeedStatusItem, NewBreeding, ShActiveRoomCard, ShAddRoomOption, ShBreedInfo, ShBreedingCard,
                       ShBreedingTab, ShCard, ShHouseUi, ShPowerQuestion, ShRoomsTab>();
    RegisterComponents<ShAssetCard, ShBreedingChamber, ShBreedingItem, ShBreedingList, ShBreedingWizard, ShHeroList,
                       ShHousePanel, ShHousePowers, ShPowerAssetCard, ShRoomInfo, ShRoomStrip, ShTermsList>();
}

void ConnectSuperhero() {
    menuOffers->Add(OfferUnits);
    superheroHousePort.superheroHouseLevel = [] { return ShHouse::exists() ? ShHouse::instance()->houseLevel : 0; };
    superheroHousePort.canDowngradeHouse = [] { return ShHouse::exists() && ShHouse::instance()->CanDowngradeHouse(); };
    superheroHousePort.runningBreedings = [](const std::string& heroId) {
        return ShHouseManager::exists() ? ShHouseManager::instance()->RunningBreedings(heroId) : 0;
    };
    superheroHousePort.addUnit = [](const AssetInfo&) { ShHouse::instance()->PlaceHouse(); };
    superheroHousePort.takeUnitBack = [](const AssetInfo&) { ShHouse::instance()->RemoveHouse(); };
}

}  // namespace harvale
