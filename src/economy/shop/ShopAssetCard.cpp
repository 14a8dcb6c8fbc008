#include "economy/shop/ShopAssetCard.h"

#include "engine/scene/SceneFile.h"
#include "engine/ui/Toggle.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ShopAssetCard, Component, front, back)

void ShopAssetCard::OnCreate() {
    const Ref<Toggle> toggle = GetComponent<Toggle>();
    toggle->onChanged.Add([this, toggle](bool isOn) {
        if (!isOn) {
            // The second tap of a double tap, unless another card was turned.
            if (!(toggle->group && toggle->group->IsAnyOn()) && backFace->IsNew()) toggle->Set(true);
            return;
        }
        if (!backFace) backFace = SceneFile::Make("economy/shop/AssetCardBack", back)->GetComponent<ShopAssetFace>();
        backFace->Show(asset);
    });
}

void ShopAssetCard::InitAssetCard(const Shared<AssetDetails>& shown) {
    asset = shown;
    front->Show(asset);
}

}  // namespace harvale
