// The first tiles in a farm object's menu: move, rotate, back to the barn, and place another one.

#include "farm/placing/AssetOptionsUi.h"
#include "farm/placing/MoveRotateInventory.h"
#include "farm/placing/ObjectMenu.h"
#include "farm/placing/Units.h"
#include "session/AllAssetsData.h"

namespace harvale {
namespace {

void OfferModes(DragRotHandler& tapped, ObjectMenu& menu) {
    const auto offer = [&](MenuTile tile, LayoutMode mode) {
        menu.tiles[tile] = {.action = [mode] { MoveRotateInventory::instance()->ModeChange(mode); },
                            .whyNot = WhyNot(mode, tapped),
                            .isOn = MoveRotateInventory::instance()->mode == mode};
    };
    const AssetType type = tapped.Info().type;
    offer(MenuTile::Move, LayoutMode::Move);
    if (type != AssetType::Crop) offer(MenuTile::Rotate, LayoutMode::Rotate);
    if (!IsMadeOfUnits(type) || UnitRemover(type)) offer(MenuTile::BackToBarn, LayoutMode::BackToBarn);
}

/// Adds the tile that places another field or tree, or another unit of a structure or the superhero house.
void OfferMore(const AssetInfo& info, ObjectMenu& menu) {
    if (info.id.empty() || AllAssetsData::instance()->GetAvailableBal(info.id) < 1) return;
    const Ref<AssetOptionsUi> tray = AssetOptionsUi::instance();
    if (info.type == AssetType::Crop) menu.tiles[MenuTile::Deploy] = {[tray] { tray->Deploy(); }};
    if (IsMadeOfUnits(info.type) && UnitAdder(info.type)) menu.tiles[MenuTile::Upgrade] = {[tray] { tray->Upgrade(); }};
}

void OfferArranging(DragRotHandler& tapped, ObjectMenu& menu) {
    if (!CanBeArranged(tapped)) return;
    OfferModes(tapped, menu);
    OfferMore(tapped.Info(), menu);
    if (tapped.Info().type != AssetType::storageStructure) return;
    menu.totalLabel = "Deployed";
    menu.total = AllAssetsData::instance()->GetDeployedCount(tapped.Info().id);
}

}  // namespace

MenuOffers::MenuOffers() : offers{OfferArranging} {}

ObjectMenu MenuOffers::For(DragRotHandler& tapped) const {
    ObjectMenu menu;
    for (const Offer& offer : offers) offer(tapped, menu);
    return menu;
}

}  // namespace harvale
