#include "engine/platform/NativeWindow.h"

#include <SDL2/SDL_syswm.h>

namespace harvale {

uint64_t X11WindowOf(SDL_Window* window) {
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    const bool isKnown = window && SDL_GetWindowWMInfo(window, &info);
    return isKnown && info.subsystem == SDL_SYSWM_X11 ? info.info.x11.window : 0;
}

}  // namespace harvale
