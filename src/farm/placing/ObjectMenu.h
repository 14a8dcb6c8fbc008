#pragma once
/// What can be done with a tapped farm object. Each feature adds its own tiles when the program starts, and is asked
/// about the object at every opening and every tap: nothing is left over from the one before.
///
///     menuOffers->Add([](DragRotHandler& tapped, ObjectMenu& menu) {
///         const Ref<AnimalShelter> shed = tapped.GetComponent<AnimalShelter>();
///         if (!shed) return;
///         menu.totalLabel = "Animals";
///         menu.total = shed->Needs().animals;
///         menu.tiles[MenuTile::ShedView] = {[id = shed->shelterId] { barnPort.showShed(id); }};
///         menu.tiles.erase(MenuTile::BackToBarn);
///     });
///
/// Later features see what the earlier ones offer, and may change it. `AssetOptionsUi` shows the outcome.

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/base/ProcessValue.h"

namespace harvale {

class DragRotHandler;

/// From left to right. Their looks stand in `farm/placing/ActionTray`.
enum class MenuTile { Move, Rotate, Deploy, Upgrade, BackToBarn, ShedView, HowTo, Info };

struct TileOffer {
    std::function<void()> action;
    std::string whyNot;  ///< greys the tile: a tap says this and does nothing
    bool isOn = false;   ///< what it does is under way
};

struct ObjectMenu {
    std::map<MenuTile, TileOffer> tiles;  ///< without any, nothing is shown
    std::string totalLabel;               ///< for the count beside the name, such as "Animals"; "" for none
    int total = 0;
    std::function<std::string()> timeLeft;  ///< until something is ready; asked in every frame
};

class MenuOffers {
public:
    using Offer = std::function<void(DragRotHandler& tapped, ObjectMenu& menu)>;

    /// Begins with what arranges the farm (ArrangingTiles.cpp).
    MenuOffers();
    void Add(Offer offer) { offers.push_back(std::move(offer)); }
    ObjectMenu For(DragRotHandler& tapped) const;

private:
    std::vector<Offer> offers;
};

inline ProcessValue<MenuOffers> menuOffers;

}  // namespace harvale
