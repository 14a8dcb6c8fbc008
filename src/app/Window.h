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
    /// Enlarges the window on displays above 1920 x 1080, to the same share of the screen.
    void Grow();
    /// Runs the game until the player quits.
    void Run(Program& program);

private:
    explicit Window(SDL_Window* window) : window(window) {}
    bool ReadEvents(Program& program);
    void ReadWindow(const SDL_Event& event, Program& program);
    // These three take any event, and ignore those of other kinds.
    void ReadMouse(const SDL_Event& event);
    void ReadFinger(const SDL_Event& event);
    void ReadKey(const SDL_Event& event);
    void ToggleFullScreen();
    void ReturnToPlace();
    double FollowDisplay();
    void ResizeProgram(Program& program) const;
    /// From fractions of the window's size to pixels from its lower left corner.
    Vec2 ToPixels(float x, float y) const;

    SDL_Window* window;
    struct {
        int x, y, width, height;
        bool isMaximized;
    } usual{};                // the window's place before it filled the screen
    double returnsUntil = 0;  // deadline for restoring it; 0 when done
    int refreshesPerPicture = 0;
    bool wasHidden = false;
    bool isShortcut = false;  // a shortcut on a non-Latin keyboard is held: its text is dropped
};

}  // namespace harvale
