#pragma once
/// Files that are built into the program: the pictures of `data/pictures/`, which tools/make_pictures.py draws, and the
/// game's fonts "Lato" and "Quicksand" for web pages.

#include <string_view>

namespace localserver {

/// The file's bytes by its name without ".png"; "" when there is no such file.
std::string_view FindFile(std::string_view name);

}  // namespace localserver
