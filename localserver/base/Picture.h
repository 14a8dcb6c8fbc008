#pragma once
/// Small PNG pictures: coins and QR codes.

#include <string>
#include <string_view>

namespace localserver {

/// A round coin on a clear background, in the colour of its name, and with its first letter if that is t, u or v.
std::string CoinPicture(std::string_view name);

/// A QR code in black on white, with the margin that cameras need.
std::string QrPicture(const std::string& text);

}  // namespace localserver
