#pragma once
/// The running program without its window: services, graphics, the world and its frame. The window's loop, the driver
/// and the test host all run frames through it.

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
    std::vector<std::string> scenes;          ///< scene names by build index; the game starts with the first
    std::vector<std::string> secretSettings;  ///< keys whose values only the device's owner may read
    std::function<void()> registerComponents;
    std::function<void(World&)> prepare;  ///< connects the game's features with each other
};

class Program {
public:
    /// Without a window it draws into memory, once a picture is needed. None, with a sentence in `problem`, when it
    /// cannot start.
    static std::unique_ptr<Program> Start(const StartOptions& options, const GameSetup& game, SDL_Window* window,
                                          std::string& problem);
    ~Program();

    /// Runs one frame. In a window, `isHurried` leaves out the drawing. After the computer has slept, game time goes on
    /// where it was, while real and calendar time have passed.
    void Step(double seconds, bool isHurried = false);
    bool HasQuit() const { return hasQuit; }
    void Resize(int width, int height);
    /// False when the processor draws the window.
    bool HasGraphicsCard() const;
    /// Call it when the player leaves the app or comes back to it.
    void SetAway(bool isAway);

    /// How long a driven frame waits for replies: quick ones arrive in the frame after their request, and a slow one
    /// doesn't block the game.
    std::chrono::milliseconds quickAnswer{250};
    /// How many replies a test's server holds back on purpose: tests raise `quickAnswer`, and must not wait for those.
    std::function<int()> answersKeptBack = [] { return 0; };
    /// Waits until all quick replies have arrived, also those to requests that the first replies cause. Game time
    /// stands still.
    void WaitForQuickReplies();

    // --- As the driver plays it ---

    /// Waits for quick replies to the last requests, then runs one frame of 1/60 s.
    void Frame();
    /// Waits in real time for replies, while game time stands still.
    void WaitForReplies(double realSeconds);
    /// Saves the current picture as a PNG file: with everything at rest, or, when filming, the last frame as it was
    /// drawn. Returns a sentence on failure.
    std::string Shot(const std::string& file);
    JsonValue TakeOutsideCalls();
    void OpenLink(const std::string& url);
    /// Acts as if the player left the app for that long and returned.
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
