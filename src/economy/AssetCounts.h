#pragma once
/// Shows how many of an asset the player has: in total, available, locked, and placed on the farm. The barn and the
/// shop use it.

#include <string_view>

#include "engine/ui/Graphic.h"
#include "session/AssetDetails.h"

namespace harvale {

/// Label of the row that counts locked assets: "InOrder", "INGRINDing" or "Locked"; "" for categories without that row.
std::string_view HeldLabel(const AssetDetails& asset);

/// The labels that `ShowCounts` fills. It hides the row of `held` (its parent) if nothing is locked, and that of
/// `deployed` if nothing stands on the farm. Some categories never have these rows.
struct AssetCountTexts {
    Ref<Text> total, available, held, heldLabel, deployed;
};
void ShowCounts(const AssetDetails& asset, const AssetCountTexts& texts);

}  // namespace harvale
