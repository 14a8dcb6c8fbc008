#pragma once
/// The gifts with which a new player begins on his own farm, and how they are written.

#include <string>
#include <vector>

#include "server/records/Settings.h"

namespace harvale {

class TrialAssets {
public:
    /// Those that the server promises, at most `count`.
    static std::vector<Trial_assets_data> First(size_t count);
    /// How long they stay.
    static int Days();

    // Names end in "1x1", "(T)" or both, which belong to the exchange.
    static std::string Header(const Trial_assets_data& asset);    ///< "You Have UNLOCKED A Trial Cow!"
    static std::string CardText(const Trial_assets_data& asset);  ///< "1 x Trial Cow"
    static std::string ListText(const Trial_assets_data& asset);  ///< "1 X TRIAL COW"
};

}  // namespace harvale
