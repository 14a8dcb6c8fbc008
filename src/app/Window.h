#pragma once
/// The game in a window: hands the player's mouse, fingers and keys to the program, frame by frame.

#include <memory>
#include <string>

#include "engine/base/Math.h"

struct SDL_Window;
union SDL_Event;

namespace harvale {

class Program;
struct Options;

class Window {
public:
    /// None, with a sentence in `problem`, when there is no display.
    static std::unique_ptr<Window> Open(const Options& options, std::string& problem);
    ~Window();

    SDL_Window* handle() const { return window; }
    /// On a fine display, where it begins tiny: to the part of it that it has of a usual one.
    void Grow();
    /// Until the player quits.
    void Run(Program& program);

private:
    explicit Window(SDL_Window* window) : window(window) {}
    bool ReadEvents(Program& program);
    // Each takes what is its own.
    void ReadWindow(const SDL_Event& event, Program& program);
    void ReadMouse(const SDL_Event& event);
    void ReadFinger(const SDL_Event& event);
    void ReadKey(const SDL_Event& event);
    void ToggleFullScreen();
    void ReturnToPlace();
    void TellSize(Program& program) const;
    /// From parts of the window's width and height to pixels from its lower left corner.
    Vec2 ToPixels(float x, float y) const;

    SDL_Window* window;
    struct {
        int x, y, width, height;
        bool isMaximized;
    } usual{};                // the window's place before it filled the screen
    double returnsUntil = 0;  // to that place, at the latest; 0 when it is there
    bool wasHidden = false;
    bool isShortcut = false;  // the last key, as long as it is held
};

}  // namespace harvale
