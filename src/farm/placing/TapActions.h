#pragma once
/// What a tap on a farm object opens, by the object's kind. Each feature adds its own when the program starts:
///
///     tapActions->Add(AssetType::Mill, [](GameObject&) { NewGrindingManager::instance()->Open(); });
///
/// The menu with what can be done to the object comes in any case.

#include <functional>
#include <map>

#include "engine/base/ProcessValue.h"
#include "session/AssetType.h"

namespace harvale {

class GameObject;

class TapActions {
public:
    using Action = std::function<void(GameObject& tapped)>;

    /// Begins with what the farm itself knows: the sounds of sheds and structures, the grazing area, the tractor.
    TapActions();
    void Add(AssetType type, Action action) { actions.emplace(type, std::move(action)); }
    /// Kitchens, spin wheels and the like belong to their owner: on other farms they stay silent.
    void Run(GameObject& tapped) const;

private:
    std::multimap<AssetType, Action> actions;
};

inline ProcessValue<TapActions> tapActions;

}  // namespace harvale
