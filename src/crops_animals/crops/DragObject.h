#pragma once
/// A tool in the card over a plot. Pressed, it comes along with the player's finger (see CarriedTool.h) and leaves its
/// place empty. One of which nothing is left stays, and says where to get more.

#include "crops_animals/crops/CropTools.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Pointer.h"
#include "farm/placing/FarmCard.h"

namespace harvale {

class DragObject : public PointerTarget {
    HARVALE_COMPONENT(DragObject)
public:
    const CropTool& Tool() const { return ToolOf(currentSelectedObject); }
    void ShowAtHome(bool isAtHome) { disc->object().SetActive(isAtHome); }
    const Image& Picture() const { return *photo; }
    /// How it is used.
    const std::string& HintFor(const GameObject& place) const { return place.tag() == "tree" ? treeHint : hint; }
    /// The card on which it lies.
    Ref<FarmCard> Card() const { return object().GetComponentInParent<FarmCard>(); }
    /// In pixels of the window.
    Vec2 Middle() const;
    /// What the player reads when nothing is left of it.
    void TellWhatIsMissing() const;

    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override;
    void OnBeginDrag(const PointerEvent&) override;
    bool TakesDrags() const override { return true; }

protected:
    void OnFrame() override;

private:
    void PickUp();

    DragObjectSelector currentSelectedObject = DragObjectSelector::select_type;
    std::string hint, treeHint;
    Needed<Image> disc, photo;
    Needed<Text> countTxt;
    bool isMeant = true;  // the press that is under way
};

}  // namespace harvale
