#pragma once

#include "farm/placing/AssetOptionsUi.h"
#include "farm/placing/MoveRotateInventory.h"

namespace harvale {

/// The tray of the tapped object is open, and the player isn't arranging it: so long its card stays, too.
inline bool IsTrayAtRest() {
    return AssetOptionsUi::instance()->isOpened && MoveRotateInventory::instance()->mode == LayoutMode::None;
}

}  // namespace harvale
