#pragma once
/// Wells, solar panels and the superhero house stand for several units each, which their features add and take back.

#include "farm/FarmPorts.h"
#include "session/AssetInfo.h"

namespace harvale {

/// It stands for several units, which come and go without it.
inline bool IsMadeOfUnits(AssetType type) {
    return type == AssetType::storageStructure || type == AssetType::House;
}

inline const std::function<void(const AssetInfo&)>& UnitAdder(AssetType) {
    return farmScenePorts->addUnit;
}

inline const std::function<void(const AssetInfo&)>& UnitRemover(AssetType) {
    return farmScenePorts->takeUnitBack;
}

}  // namespace harvale
