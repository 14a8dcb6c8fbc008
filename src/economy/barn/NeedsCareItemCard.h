#pragma once
/// An object that waits for the player. Its button leads there.

#include "economy/barn/NeedsCare.h"
#include "engine/ui/Button.h"

namespace harvale {

class NeedsCareItemCard : public Component {
    HARVALE_COMPONENT(NeedsCareItemCard)
public:
    void InitAssetCard(const NeedsCareItem& shown);
    /// Sheds of animals have nothing to tell there.
    void ShowAssetDetails() const;

protected:
    void OnCreate() override;
    void OnFrame() override;

private:
    Needed<Image> photo;
    Needed<Text> assetNameTxt, assetDescriptionTxt;
    Needed<Button> actionBtn, closeBtn;
    NeedsCareItem item;
};

}  // namespace harvale
