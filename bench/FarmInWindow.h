#pragma once
/// What measurements of the whole game begin with.

#include <functional>

#include "host/GameBesideServer.h"

namespace harvale {

double NowMs();

/// The player knows the game, and prices move.
class MeasuredGame : public GameBesideServer {
public:
    explicit MeasuredGame(const std::string& farm = "full_farm");

    /// It is drawn in software, on a display that nobody sees.
    SDL_Window* UnseenWindow() const;
};

/// A farm with some 300 objects.
class FarmInWindow : MeasuredGame {
public:
    /// `prepare` can change what the server will answer.
    explicit FarmInWindow(const std::function<void(localserver::LocalServer&)>& prepare = {});

    void Frames(int count, double seconds = 1.0 / 60);
    /// Of one second, in milliseconds. Waiting for the server does not count.
    double LongestFrame();

    /// From the loading page's data to the standing farm, without the game's own waits.
    double MsUntilItStood() const { return msUntilItStood; }

private:
    void ComeToFarm();

    double msUntilItStood = 0;
};

}  // namespace harvale
