#pragma once
/// The player's farm, drawn in software with a server of its own: where measurements of panels begin.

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

    static double NowMs();

private:
    localserver::LocalServer server{{.recordsRequests = false}};
    std::unique_ptr<Program> program;
};

}  // namespace harvale
