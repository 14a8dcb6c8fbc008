#pragma once
/// What the game explains about a farm object.

#include <vector>

#include "economy/PictureFact.h"
#include "engine/scene/GameObject.h"
#include "session/AssetDetails.h"

namespace harvale {

struct ObjectInfo {
    enum class Kind { None, Land, Tree, Producer, Shed, House };
    Kind kind = Kind::None;
    std::string title;
    std::vector<Fact> facts;
    std::string notes;  ///< rich text

    static Kind KindOf(const GameObject& object);
    static ObjectInfo Of(const GameObject& object);
};

/// As the market, the conversion or the store has it.
struct InfoPrice {
    std::string price;   ///< with its currency
    std::string change;  ///< in percent; "" without a market

    static InfoPrice Of(const AssetDetails& asset);
};

}  // namespace harvale
