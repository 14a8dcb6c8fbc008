#pragma once
/// Steps on the world map that several tests take.

#include <algorithm>

#include "host/TestHost.h"
#include "lobby/map/MapUiController.h"

namespace harvale {

inline Ref<Dropdown> MapList(const std::string& name) {
    return MapUiController::instance()->object().FindDescendant(name, true)->GetComponent<Dropdown>();
}

inline void Choose(const Ref<Dropdown>& list, const std::string& option) {
    const std::vector<std::string>& options = list->options();
    list->Set(int(std::find(options.begin(), options.end(), option) - options.begin()));
}

/// Begins to mark the farm on the map: chooses Ireland and the city, then taps "Continue".
inline void ChooseCity(TestHost& host, const std::string& city = "Carlow") {
    host.Tap("MapUiController.markNowBtn");
    Choose(MapList("countryDropDown"), "Ireland");
    while (MapList("cityDropDown")->options().size() < 2) host.Frames(1);
    Choose(MapList("cityDropDown"), city);
    host.Tap("MapUiController.continueBtn");
    host.Frames(2);
}

}  // namespace harvale
