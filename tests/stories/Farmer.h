#pragma once
/// A player's hands: the small steps of which the stories are told.

#include "host/TestHost.h"

namespace harvale {

class Farmer {
public:
    explicit Farmer(TestHost& host) : host(host) {}

    /// From the start of a session to his farm, where everything has settled.
    void ComeHome();
    void TapAndWait(const std::string& at);
    /// By its path below the farm's buildings: "Houses/Barn". The camera goes there first.
    void TapBuilding(const std::string& at);

private:
    TestHost& host;
};

}  // namespace harvale
