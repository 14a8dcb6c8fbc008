#include "economy/shop/ShopAssetCard.h"

#include "engine/scene/SceneFile.h"
#include "engine/ui/Toggle.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ShopAssetCard, Component, front, back)

void ShopAssetCard::OnCreate() {
    GetComponent<Toggle>()->onChanged.Add([this](bool isOn) {
        if (!isOn) return;
        if (!backFace) backFace = SceneFile::Make("economy/shop/AssetCardBack", back)->GetComponent<ShopAssetFace>();
        backFace->Show(asset);
    });
}

void ShopAssetCard::InitAssetCard(const Shared<AssetDetails>& shown) {
    asset = shown;
    front->Show(asset);
}

}  // namespace harvale
