#pragma once
/// What a tap on a farm object opens, by the object's kind. Each feature adds its own when the program starts:
///
///     tapActions->Add(AssetType::Mill, [](GameObject&) { NewGrindingManager::instance()->Open(); });
///
/// In addition, the object's menu opens (see ObjectMenu.h).

#include <functional>
#include <map>

#include "engine/base/ProcessValue.h"
#include "session/AssetType.h"

namespace harvale {

class GameObject;

class TapActions {
public:
    using Action = std::function<void(GameObject& tapped)>;

    /// Starts with the farm's own actions: the sounds of buildings, the grazing area, the tractor.
    TapActions();
    void Add(AssetType type, Action action) { actions.emplace(type, std::move(action)); }
    /// Does nothing for kitchens, spin wheels and the like on other farms: they work only for their owner.
    void Run(GameObject& tapped) const;

private:
    std::multimap<AssetType, Action> actions;
};

inline ProcessValue<TapActions> tapActions;

}  // namespace harvale
