#pragma once
/// The gifts with which a new player begins on his own farm, and the texts about them.

#include <string>
#include <vector>

#include "server/records/Settings.h"

namespace harvale {

class TrialAssets {
public:
    /// The first gifts of the server's list, at most `count`.
    static std::vector<Trial_assets_data> First(size_t count);
    /// How many days the player keeps the gifts.
    static int Days();

    // Names may end in "1x1", "(T)" or both. The texts leave out "1x1", and the header also "(T)".
    static std::string Header(const Trial_assets_data& asset);    ///< "You Have UNLOCKED A Trial Cow!"
    static std::string CardText(const Trial_assets_data& asset);  ///< "1 x Trial Cow"
    static std::string ListText(const Trial_assets_data& asset);  ///< "1 X TRIAL COW"
};

}  // namespace harvale
