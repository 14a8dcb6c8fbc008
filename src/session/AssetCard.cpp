#include "session/AssetCard.h"

#include "core/ImageLoadHelper.h"
#include "core/constants/GameConst.h"
#include "engine/scene/GameObject.h"
#include "engine/text/Numbers.h"
#include "session/AssetIds.h"

namespace harvale {
namespace {

struct Ground {
    std::string_view category, style;
};

/// Background styles by category. All other categories have that of goods.
constexpr Ground grounds[] = {
    {AssetIds::HEN, "picture.animals"},         {AssetIds::COW, "picture.animals"},
    {AssetIds::GOAT, "picture.animals"},        {AssetIds::HORSE, "picture.animals"},
    {AssetIds::PIG, "picture.animals"},         {AssetIds::SHEEP, "picture.animals"},
    {AssetIds::HAM, "picture.buildings"},       {AssetIds::SUPER_HERO, "picture.animals"},
    {AssetIds::SH_BABY, "picture.animals"},     {AssetIds::SH_BABY_B, "picture.animals"},
    {AssetIds::CROP_LAND, "picture.land"},      {AssetIds::TREE, "picture.land"},
    {AssetIds::FEED_MILL, "picture.buildings"}, {AssetIds::HOUSE, "picture.buildings"},
};

}  // namespace

HARVALE_DEFINE_COMPONENT(AssetCard, Component, picture, photo, name, count, assetId)

std::string_view PictureGroundOf(std::string_view category) {
    for (const Ground& ground : grounds) {
        if (ground.category == category) return ground.style;
    }
    return "picture.goods";
}

void AssetCard::Show(const AssetDetails& asset) {
    assetId = asset.id;
    if (picture) picture->SetStyle(std::string(PictureGroundOf(asset.category)));
    ImageLoadHelper::LoadImage(asset.image, photo, GameConst::STANDARD_ASSET_IMG_MAX_SIZE, true);
    if (name) name->SetText(asset.name);
    ShowCount(std::to_string(Truncate(asset.totalBalance)));
}

void AssetCard::ShowCount(const std::string& text) {
    if (!count) return;
    count->SetActive(!text.empty());
    if (const Ref<Text> label = count->GetComponentInChildren<Text>(true)) label->SetText(text);
}

}  // namespace harvale
