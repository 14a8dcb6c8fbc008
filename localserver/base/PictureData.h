#pragma once
/// The PNG files of `data/pictures/`, built into the program. tools/make_pictures.py draws them.

#include <string_view>

namespace localserver {

/// The file's bytes by its name without ".png"; "" when there is no such picture.
std::string_view FindPicture(std::string_view name);

}  // namespace localserver
