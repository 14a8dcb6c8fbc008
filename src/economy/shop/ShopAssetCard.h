#pragma once
/// An asset's card in the shop. A tap turns it over: the back has buttons to buy the asset and to learn more. The back
/// is created when it is first seen.

#include "economy/shop/ShopAssetFace.h"

namespace harvale {

class ShopAssetCard : public Component {
    HARVALE_COMPONENT(ShopAssetCard)
public:
    void InitAssetCard(const Shared<AssetDetails>& asset);

protected:
    void OnCreate() override;

private:
    Needed<ShopAssetFace> front;
    Needed<GameObject> back;
    Ref<ShopAssetFace> backFace;
    Shared<AssetDetails> asset;
};

}  // namespace harvale
