#pragma once
/// Wells, solar panels and the superhero house stand for several units each, which their features add and take back.

#include "core/ports/Producers.h"
#include "core/ports/SuperheroHouse.h"
#include "session/AssetInfo.h"

namespace harvale {

/// True when one object stands for all units of an asset.
inline bool IsMadeOfUnits(AssetType type) {
    return type == AssetType::storageStructure || type == AssetType::House;
}

inline const Port<void(const AssetInfo&)>& UnitAdder(AssetType type) {
    return type == AssetType::House ? superheroHousePort.addUnit : producersPort.addUnit;
}

inline const Port<void(const AssetInfo&)>& UnitRemover(AssetType type) {
    return type == AssetType::House ? superheroHousePort.takeUnitBack : producersPort.takeUnitBack;
}

}  // namespace harvale
