#pragma once

#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/BoundCall.h"
#include "engine/ui/Control.h"

namespace harvale {

class Slider : public Control {
    HARVALE_COMPONENT(Slider)
public:
    Event<float> onChanged;
    std::vector<BoundCall> calls;
    bool wholeNumbers = false;

    float Value() const { return value; }
    void Set(float value);  ///< limited to the range
    void SetWithoutEvent(float value);
    float Minimum() const { return minimum; }
    /// Call it before `Set`, which limits the value to the present range.
    void SetRange(float minimum, float maximum);

    bool TakesDrags() const override { return TakesPresses(); }
    void OnPointerDown(const PointerEvent&) override;
    void OnDrag(const PointerEvent&) override;

protected:
    void OnEnable() override;
    void OnStateChanged() override;

private:
    void FollowPointer(const PointerEvent&);
    void ShowValue();
    float Allowed(float wanted) const;

    Ref<RectTransform> bar, knob;  // the knob's middle runs from end to end of the bar
    Ref<Image> filling;
    float value = 0, minimum = 0, maximum = 1;
};

}  // namespace harvale
