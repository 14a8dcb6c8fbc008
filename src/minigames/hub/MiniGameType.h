#pragma once

namespace harvale {

/// The mini-games by the names that the server has for them.
struct MiniGameType {
    static constexpr const char* SEED = "seed";
    static constexpr const char* WAM = "wam";
    static constexpr const char* BAIT = "bait";
};

}  // namespace harvale
