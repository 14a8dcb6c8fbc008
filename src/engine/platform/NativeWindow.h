#pragma once
/// What other programs call the game's window.

#include <cstdint>

struct SDL_Window;

namespace harvale {

/// The X11 window's id; 0 on any other display, and without a window.
uint64_t X11WindowOf(SDL_Window* window);

}  // namespace harvale
