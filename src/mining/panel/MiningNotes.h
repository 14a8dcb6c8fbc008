#pragma once
/// What the panel's info buttons tell before something is started.

#include <string>

namespace harvale {

class AssetMineCard;

struct MiningNotes {
    std::string title, message;  ///< rich text

    static MiningNotes OfHvx();
    static MiningNotes Of(const AssetMineCard& card);
};

}  // namespace harvale
