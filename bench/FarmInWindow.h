#pragma once
/// Runs the whole game beside a local server, for benchmarks.

#include <functional>

#include "host/GameBesideServer.h"

namespace harvale {

double NowMs();

/// The game with a player who has seen all tours. Market prices change every 3 s.
class MeasuredGame : public GameBesideServer {
public:
    explicit MeasuredGame(const std::string& farm = "full_farm");

    /// A window on an invisible display. Without a graphics card, it is drawn in software.
    SDL_Window* UnseenWindow() const;
};

/// The farm scene with some 300 objects. The constructor returns when the farm is complete.
class FarmInWindow : MeasuredGame {
public:
    /// `prepare` can change what the server will answer.
    explicit FarmInWindow(const std::function<void(localserver::LocalServer&)>& prepare = {});

    void Frames(int count, double seconds = 1.0 / 60);
    /// Longest frame of one second, in milliseconds, without waiting for the server.
    double LongestFrame();

    /// Time from the arrival of the loading page's data until the farm was complete, less the game's own waits.
    double MsUntilItStood() const { return msUntilItStood; }

private:
    void ComeToFarm();

    double msUntilItStood = 0;
};

}  // namespace harvale
