#pragma once

namespace harvale {

/// The server's names for the mini-games.
struct MiniGameType {
    static constexpr const char* SEED = "seed";
    static constexpr const char* WAM = "wam";
    static constexpr const char* BAIT = "bait";
};

}  // namespace harvale
