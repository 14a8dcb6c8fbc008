#pragma once
/// The running program without its window: services, graphics, the world and its frame. The window's loop, the driver
/// and the test host all step the same thing.

#include <chrono>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/host/Services.h"
#include "engine/json/JsonValue.h"

struct SDL_Window;

namespace harvale {

class GraphicsDevice;
class World;

/// What a game adds to the engine: its components, its scenes, and what it does before the first scene.
struct GameSetup {
    std::vector<std::string> scenes;          ///< by build index; the first one starts
    std::vector<std::string> secretSettings;  ///< keys whose values only the device's owner may read
    std::function<void()> registerComponents;
    std::function<void(World&)> prepare;  ///< plugs features together
};

class Program {
public:
    /// Without a window it draws into memory, once somebody wants a picture. None, with a sentence in `problem`, when
    /// it cannot start.
    static std::unique_ptr<Program> Start(const StartOptions& options, const GameSetup& game, SDL_Window* window,
                                          std::string& problem);
    ~Program();

    /// One frame, drawn when there is a window. After a pause of the whole machine the game goes on where it was, while
    /// real and calendar time have passed. One that `isHurried` isn't drawn.
    void Step(double seconds, bool isHurried = false);
    bool HasQuit() const { return hasQuit; }
    void Resize(int width, int height);
    /// Else the processor draws the window.
    bool HasGraphicsCard() const;
    /// The player leaves the app or comes back to it.
    void SetAway(bool isAway);

    /// In the driver's frames: a quick server's answer belongs into the frame in which it was asked, one that takes
    /// longer than this does not stop the game.
    std::chrono::milliseconds quickAnswer{250};
    /// Tests wait much longer, as their machine may be busy, but not for the answers that their server keeps back.
    std::function<int()> answersKeptBack = [] { return 0; };
    /// Real time passes until all quick answers are here, and those to what is asked then. Game time stands still.
    void TakeQuickAnswers();

    // --- As the driver plays it ---

    /// One frame of 1/60 s, once quick servers have answered what was just asked.
    void Frame();
    /// Real time passes and replies come in; game time stands still.
    void WaitForReplies(double realSeconds);
    /// Draws the current picture into a PNG, with everything at rest; of a film it takes the last one as it was. A
    /// sentence when that fails.
    std::string Shot(const std::string& file);
    JsonValue TakeOutsideCalls();
    void OpenLink(const std::string& url);
    /// The player leaves the app for that long and returns.
    void Leave(double seconds);
    void Quit();

private:
    struct Parts;
    explicit Program(std::unique_ptr<Parts> parts);
    bool IsAwaitingAnswers() const;
    void Collect();
    void Draw();
    void DrawUnlessLate();
    void DrawAtRest();
    void HandOverLink();
    bool MakeGraphics(std::string& problem);

    std::unique_ptr<Parts> parts;
    std::string openedLink;
    bool hasQuit = false;
    std::chrono::steady_clock::time_point frameBegan;
    bool isHurried = false;
    bool isLeftOut = false;  // the last frame was not drawn
    std::string shownScene;
};

}  // namespace harvale
