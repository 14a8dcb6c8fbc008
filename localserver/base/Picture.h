#pragma once
/// Small PNG pictures: discs in the colour of a thing's name, and QR codes.

#include <string>
#include <string_view>

namespace localserver {

/// A round badge on a clear background. The same name gives the same picture.
std::string BadgePicture(std::string_view name);

/// Black on white with the quiet margin that cameras need.
std::string QrPicture(const std::string& text);

}  // namespace localserver
