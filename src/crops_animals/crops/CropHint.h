#pragma once
/// Shows how a tool is used until the player has done it once: a hand leads it from its card to the plot, a line says
/// it, and dots go on to the next plot while it is carried.

#include "crops_animals/crops/DragObject.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class CropHint : public SingletonMono<CropHint> {
    HARVALE_COMPONENT(CropHint)
public:
    void Show(Ref<DragObject> tool, Ref<GameObject> place);
    /// Nothing once the player knows that kind of tool, or on a farm that isn't his.
    void ShowFirstTime(Ref<DragObject> tool, Ref<GameObject> place);
    void Hide();
    /// The player has dragged the tool over its plot: next time he needs no hint.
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
