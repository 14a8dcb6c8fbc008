#pragma once
/// What the program was asked to do on the command line.

#include <optional>
#include <string>
#include <vector>

#include "engine/host/Services.h"

namespace harvale {

struct Options : StartOptions {
    bool isDriven = false;  ///< commands come from standard input, and there is no window
    std::string shotFile;   ///< file for one picture of the game, which then ends
    std::string scene;      ///< the scene to start in
    std::string link;       ///< opens the game as if this link had been tapped
    bool wantsHelp = false;
    std::string startFolder;  ///< where the game was started: testers' pictures go there
    bool choseData = false, choseSize = false;

    bool NeedsWindow() const { return !isDriven && shotFile.empty(); }

    /// None when an option is wrong; `problem` then says which and why.
    static std::optional<Options> Parse(const std::vector<std::string>& arguments, std::string& problem);
    static const char* Help();
};

}  // namespace harvale
