#pragma once
/// The kinds of objects on a farm: they decide what a tap opens and where an object may stand.

#include "engine/json/Fields.h"

namespace harvale {

enum class AssetType {
    Crop,  ///< a plot or a fruit tree
    AnimalShelter,
    Barn,
    Kitchen,
    decor,
    referralTree,
    storageStructure,  ///< makes water or power
    tutorialStand,
    market,
    House,  ///< the superheroes' house; counts as a shed, too
    HVXMachine,
    Mill,
    GrazingHouse,
    MainHouse,
    SpinWheel,
    Weed,
    Tractor,
    MysteryBox,
};
HARVALE_ENUM(AssetType, Crop, AnimalShelter, Barn, Kitchen, decor, referralTree, storageStructure, tutorialStand,
             market, House, HVXMachine, Mill, GrazingHouse, MainHouse, SpinWheel, Weed, Tractor, MysteryBox)

}  // namespace harvale
