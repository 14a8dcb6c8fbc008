#pragma once
/// How many of an asset the player has, and where they are: the same figures in the barn and in the shop.

#include <string_view>

#include "engine/ui/Graphic.h"
#include "session/AssetDetails.h"

namespace harvale {

/// What holds back the locked ones of that kind: "InOrder", "INGRINDing" or "Locked"; "" for kinds that nothing holds.
std::string_view HeldLabel(const AssetDetails& asset);

/// Each text stands in a row of its own (its parent), which is hidden where it has nothing to say.
struct AssetCountTexts {
    Ref<Text> total, available, held, heldLabel, deployed;
};
void ShowCounts(const AssetDetails& asset, const AssetCountTexts& texts);

}  // namespace harvale
