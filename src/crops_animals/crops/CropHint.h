#pragma once
/// Shows how a tool is used: until the player has done it once, and whenever he asks. A hand leads the tool from its
/// card to the plot, and a line of text explains it. While the player carries the tool, dots lead to the next plot.

#include "crops_animals/crops/DragObject.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class CropHint : public SingletonMono<CropHint> {
    HARVALE_COMPONENT(CropHint)
public:
    void Show(Ref<DragObject> tool, Ref<GameObject> place);
    /// Shows the hint unless the player knows that kind of tool. Always in the tutorial, never on visited farms.
    void ShowFirstTime(Ref<DragObject> tool, Ref<GameObject> place);
    void Hide();
    /// Remembers on this device that the player knows the tool: next time he needs no hint. Does nothing in the
    /// tutorial.
    void Learn(const CropTool& tool);

protected:
    void OnLateFrame() override;

private:
    void LeadHand(Vec2 goal);
    void PointOn(Vec2 from);
    std::optional<Vec2> PlaceOf(const GameObject& place) const;
    std::optional<Vec2> NextPlaceFrom(Vec2 from) const;

    Needed<GameObject> holder, hand, way, pillOverFarm, pillOverTray;
    Needed<Text> farmText, trayText;
    Ref<DragObject> tool;
    Ref<GameObject> place;
    double start = 0;
};

}  // namespace harvale
