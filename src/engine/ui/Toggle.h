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
    /// Raised when the toggle is switched on, and at each tap while its group keeps it on. For toggles that open
    /// something.
    Event<> onChosen;
    std::vector<BoundCall> calls;
    Ref<ToggleGroup> group;
    std::string sound = "pop";
    std::string onLook = "chosen";  ///< state of the box's style while the toggle is on

    bool IsOn() const { return isOn; }
    void Set(bool on);
    void SetWithoutEvent(bool on);
    /// Changes the group at run time; null for none.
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

    Ref<GameObject> mark;     // shown while the toggle is on
    Ref<GameObject> offMark;  // shown while the toggle is off
    Ref<RectTransform> knob;  // slides from the left to the right end of its parent
    float slid = 0;
    bool isOn = false;
};

/// At most one of its toggles is on. When B replaces A, first B's state is set, then A goes off and raises its event,
/// then B raises its own.
class ToggleGroup : public Component {
    HARVALE_COMPONENT(ToggleGroup)
public:
    bool mayBeAllOff = false;  ///< a tap on the chosen toggle switches it off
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
