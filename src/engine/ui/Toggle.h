#pragma once

#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/BoundCall.h"
#include "engine/ui/Control.h"

namespace harvale {

class ToggleGroup;

class Toggle : public Control {
    HARVALE_COMPONENT(Toggle)
public:
    /// Raised only when the value really changes.
    Event<bool> onChanged;
    /// It goes on, or the player taps it while it must stay on. What opens something follows this: it opens each time.
    Event<> onChosen;
    std::vector<BoundCall> calls;
    Ref<ToggleGroup> group;
    std::string sound = "pop";
    std::string onLook = "chosen";  ///< of the box while on

    bool IsOn() const { return isOn; }
    void Set(bool on);
    void SetWithoutEvent(bool on);
    /// Joins another group at run time; none leaves.
    void SetGroup(Ref<ToggleGroup> group);

    void OnTap(const PointerEvent&) override;

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;
    void OnStateChanged() override;
    std::string_view RestingLook() const override { return isOn ? onLook : std::string_view(); }

private:
    friend class ToggleGroup;
    void Change(bool on, bool withEvents);
    void ShowValue();
    void PlaceKnob();

    Ref<GameObject> mark;     // shown while on
    Ref<GameObject> offMark;  // shown while off
    Ref<RectTransform> knob;  // slides from the left to the right end of its parent
    float slid = 0;
    bool isOn = false;
};

/// At most one of its toggles is on. When B takes over from A, B's state is set, A goes off and raises its event, then
/// B.
class ToggleGroup : public Component {
    HARVALE_COMPONENT(ToggleGroup)
public:
    bool mayBeAllOff = false;  ///< the player can tap the chosen one off
    /// Hidden toggles do not count.
    bool IsAnyOn() const { return bool(Chosen()); }
    Ref<Toggle> Chosen() const;
    void SetAllOff(bool withEvents = true) { TurnOff(nullptr, withEvents); }

private:
    friend class Toggle;
    void Join(Toggle& toggle);
    void Leave(const Toggle& toggle);
    void TurnOff(const Toggle* butThis, bool withEvents);
    std::vector<Ref<Toggle>> toggles;
};

}  // namespace harvale
