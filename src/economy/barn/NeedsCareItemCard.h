#pragma once
/// Card of an object on the farm that waits for the player. Its button closes the barn and goes there.

#include "economy/barn/NeedsCare.h"
#include "engine/ui/Button.h"

namespace harvale {

class NeedsCareItemCard : public Component {
    HARVALE_COMPONENT(NeedsCareItemCard)
public:
    void InitAssetCard(const NeedsCareItem& shown);
    /// Shows the card's asset in the barn's pane. Does nothing for sheds of animals.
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
