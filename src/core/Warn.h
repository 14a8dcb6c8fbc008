#pragma once

#include <string>

#include "core/PopupPanel.h"

namespace harvale {

/// Shows as a toast why something can't be done. Nothing happens in a scene without popups.
inline void Warn(const std::string& words) {
    PopupPanel::Say(words, PopupMessageType::WARNING);
}

}  // namespace harvale
