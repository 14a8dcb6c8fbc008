#pragma once
/// A farm with some 300 objects, drawn in software with a server of its own: where measurements of panels begin.

#include <functional>
#include <memory>

#include "engine/host/Program.h"
#include "localserver/LocalServer.h"

namespace harvale {

class FarmInWindow {
public:
    /// `prepare` can change what the server will answer. Ends the program when the game does not start.
    explicit FarmInWindow(const std::function<void(localserver::LocalServer&)>& prepare = {});

    void Frames(int count, double seconds = 1.0 / 60);
    /// Of one second, in milliseconds. Waiting for the server does not count.
    double LongestFrame();

    /// From the loading page's data to the standing farm, without the game's own waits.
    double MsUntilItStood() const { return msUntilItStood; }

    static double NowMs();

private:
    void ComeToFarm();

    localserver::LocalServer server{{.farm = "full_farm", .recordsRequests = false}};
    std::unique_ptr<Program> program;
    double msUntilItStood = 0;
};

}  // namespace harvale
