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

/// An asset's price on the market or, if it isn't traded there, in the conversion or the store.
struct InfoPrice {
    std::string price;   ///< with the currency, such as "12 HVX"
    std::string change;  ///< price change in percent; "" if the asset isn't traded on the market

    static InfoPrice Of(const AssetDetails& asset);
};

}  // namespace harvale
