#include "economy/AssetCounts.h"

#include <algorithm>

#include "engine/scene/GameObject.h"
#include "engine/text/Numbers.h"
#include "session/AssetIds.h"

namespace harvale {
namespace {

bool IsOneOf(std::string_view category, std::initializer_list<std::string_view> categories) {
    return std::find(categories.begin(), categories.end(), category) != categories.end();
}

bool IsHero(std::string_view category) {
    return IsOneOf(category, {AssetIds::SH_BABY, AssetIds::SH_BABY_B, AssetIds::SUPER_HERO});
}

/// Only assets of these categories show how many of them stand on the farm.
bool TellsPlaced(std::string_view category) {
    return IsOneOf(category, {AssetIds::TREE, AssetIds::CROP_LAND, AssetIds::HAM, AssetIds::HOUSE});
}

void ShowRow(const Ref<Text>& text, bool isShown, double count) {
    text->object().parent()->SetActive(isShown);
    text->SetText(FormatNumber(count, "0.####"));
}

}  // namespace

std::string_view HeldLabel(const AssetDetails& asset) {
    const std::string_view category = asset.category;
    if (IsHero(category)) return "Locked";
    if (asset.shedId != 0 || IsOneOf(category, {AssetIds::FEED, AssetIds::EXTRACT, AssetIds::FEED_MILL, AssetIds::HAM,
                                                AssetIds::CROP_LAND, AssetIds::TREE}))
        return "InOrder";
    if (category == AssetIds::CROP) return "INGRINDing";
    return IsOneOf(category, {AssetIds::FUNGIBLE, AssetIds::SEED}) ? "Locked" : "";
}

void ShowCounts(const AssetDetails& asset, const AssetCountTexts& texts) {
    const std::string_view heldLabel = HeldLabel(asset);
    ShowRow(texts.total, true, asset.totalBalance);
    ShowRow(texts.available, true, asset.availableBalance);
    // Leaves out objects on the farm, which the server locks, too. It may do so a moment later, hence the maximum.
    const double held = std::max(0.0, asset.lockedBalance - asset.deployedCount);
    ShowRow(texts.held, asset.lockedBalance > 0 && !heldLabel.empty(), held);
    texts.heldLabel->SetText(std::string(heldLabel));
    ShowRow(texts.deployed, asset.deployedCount >= 1 && TellsPlaced(asset.category), asset.deployedCount);
}

}  // namespace harvale
