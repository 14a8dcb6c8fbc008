#pragma once

#include <string>

#include "core/PopupPanel.h"

namespace harvale {

/// What speaks against the player's wish, as a toast. He may have left the scene meanwhile.
inline void Warn(const std::string& words) {
    PopupPanel::Say(words, PopupMessageType::WARNING);
}

}  // namespace harvale
