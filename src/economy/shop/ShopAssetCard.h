#pragma once
/// An asset in the shop. A tap turns it over to the ways to buy it and to learn more; that side is made when it is
/// first seen.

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
