#pragma once
/// A feed that the animals of a shed need: how much, and how much the player has. If that is too little, a button leads
/// to more.

#include "core/widgets/NeedText.h"
#include "engine/ui/Button.h"

namespace harvale {

class FeedTile : public Component {
    HARVALE_COMPONENT(FeedTile)
public:
    void Show(const std::string& assetId, Decimal needed, Decimal takenAlong);

protected:
    void OnCreate() override;

private:
    Ref<Image> photo;
    Ref<NeedText> need;
    Ref<Button> buyBtn;
    std::string feedId;
};

}  // namespace harvale
