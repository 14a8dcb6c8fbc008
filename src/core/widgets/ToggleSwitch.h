#pragma once
/// An on/off switch whose knob slides over while its two pictures fade into each other:
///
///     powerSwitch->SetDefault(hero.isActive);
///     powerSwitch->OnToggleChanged.Add([this] { Run(SavePower()); });
///
/// `controls/ToggleSwitch` is its template. Plain switches that need no event after their motion use `controls/Switch`.

#include "engine/base/Event.h"
#include "engine/base/ProcessValue.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"

namespace harvale {

class ToggleSwitch : public Component {
    HARVALE_COMPONENT(ToggleSwitch)
public:
    bool isOn = false;
    /// The player has switched it: raised once the knob has arrived, with `isOn` already changed.
    Event<> OnToggleChanged;

    /// Starts the motion to the other side. The button's call.
    void Switching() { switching = true; }
    /// Shows a state at once and without the event.
    void SetDefault(bool val);
    /// While the server is asked: the button does not react and a spinner turns.
    void SetLoading(bool isLoading);
    void OnToggleUpdate() { OnToggleChanged.Raise(); }

protected:
    void OnCreate() override;
    void OnEnable() override { SetDefault(isOn); }
    void OnFrame() override;

private:
    float Advance() const;
    void Switch();
    static void Fade(GameObject& icon, float alpha);

    Needed<GameObject> toggleHandle;  ///< its place in the scene file, left of the middle, is that of "off"
    Needed<GameObject> onIcon, offIcon;
    Ref<RectTransform> handleTransform;
    Vec2 onPosX{0}, offPosX{0};
    Ref<RectTransform> loadingImg;
    Ref<Button> toggleButton;
    float speed = 2;          ///< the motion lasts a third of a second divided by it
    float rotateSpeed = 360;  ///< of the spinner, in degrees a second
    bool loading = false;
    bool switching = false;
    /// How far the motion is: one value for all switches, so those that move together arrive together.
    static inline ProcessValue<float> t;
};

}  // namespace harvale
