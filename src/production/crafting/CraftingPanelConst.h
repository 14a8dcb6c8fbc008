#pragma once

namespace harvale {

struct CraftingPanelConst {
    /// {0} is the address of the page that tells more.
    static constexpr const char* INFO_MSG =
        "These are some important points to know before you start crafting.\n"
        "•<indent=1em> Energy: Fruit Feed is a fixed requirement for crafting where as a choice can be made between "
        "the pro extract and extracts available.</indent>\n"
        "•<indent=1em> Breed Feed: Corn Feed, eggs, milk and truffles are a fixed requirement for crafting where as a "
        "choice can be made between any pro extract available.</indent>\n"
        "•<indent=1em> Crafting will start immediately and can't be paused or stopped once started.</indent>\n"
        "•<indent=1em> To know more visit the <link=\"{0}\"><color=orange>blog</color></link>.</indent>";
};

}  // namespace harvale
