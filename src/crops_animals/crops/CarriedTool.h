#pragma once
/// The tool that the player drags over the farm. It stays under his finger and works on each plot that it passes, once;
/// the first one must be the plot from whose card it comes.

#include <vector>

#include "crops_animals/crops/DragObject.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class CarriedTool : public SingletonMono<CarriedTool> {
    HARVALE_COMPONENT(CarriedTool)
public:
    void PickUp(Ref<DragObject> tool, Ref<Crop> plot);
    bool IsCarried() const { return holder->IsActiveSelf(); }
    /// On the interface, in canvas units.
    Vec2 Place() const { return holder->rect()->AnchoredPosition(); }

protected:
    void OnFrame() override;

private:
    void Follow();
    void Pass(const Ref<Crop>& plot);
    void BeginWork();
    void WorkOn(Crop& plot);
    void Gather(Crop& field);
    void PutDown();

    Needed<GameObject> holder, toolCount;
    Needed<Image> toolImage;
    Needed<Text> toolCountText;
    Ref<DragObject> tool;
    Ref<Crop> target;
    std::vector<Ref<Crop>> passed;    // in this drag
    std::vector<Ref<Crop>> gathered;  // for the tractor
};

}  // namespace harvale
