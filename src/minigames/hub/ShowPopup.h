#pragma once

#include "engine/scene/GameObject.h"

namespace harvale {

/// A popup of a mini-game (`core/Popup`) pops open or shut, also while the game is paused.
void ShowPopup(const Ref<GameObject>& popup, bool isShown = true);

}  // namespace harvale
