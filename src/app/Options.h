#pragma once
/// What the program was asked to do on the command line.

#include <optional>
#include <string>
#include <vector>

#include "engine/host/Services.h"

namespace harvale {

struct Options : StartOptions {
    bool isDriven = false;  ///< commands come from standard input, and there is no window
    std::string shotFile;   ///< draw one picture and leave
    std::string scene;      ///< go there first
    std::string link;       ///< opens the game as a link that somebody has tapped does
    bool wantsHelp = false;
    std::string startFolder;  ///< from which the player names files
    bool choseServer = false, choseData = false, choseSize = false;

    bool NeedsWindow() const { return !isDriven && shotFile.empty(); }

    /// None when an option is wrong; `problem` then says which and why.
    static std::optional<Options> Parse(const std::vector<std::string>& arguments, std::string& problem);
    static const char* Help();
};

}  // namespace harvale
