#pragma once
/// Texts as QR codes, for deposit addresses.

#include <optional>
#include <string>

#include "engine/draw/Bitmap.h"

namespace harvale {

/// A picture of one pixel a module with the free border of 4 modules that readers need. None when the text is empty or
/// too long for a QR code.
std::optional<Bitmap> DrawQrCode(const std::string& text, Color modules = {0, 0, 0}, Color paper = {1, 1, 1});

}  // namespace harvale
