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
    /// Raised after the player has switched it, once the knob has arrived. `isOn` has changed by then.
    Event<> OnToggleChanged;

    /// Moves the knob to the other side. The button calls this.
    void Switching() { switching = true; }
    /// Shows a state at once and without the event.
    void SetDefault(bool val);
    /// Disables the button and shows a spinner while a request runs.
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

    Needed<GameObject> toggleHandle;  ///< the scene file places it at "off", left of the middle
    Needed<GameObject> onIcon, offIcon;
    Ref<RectTransform> handleTransform;
    Vec2 onPosX{0}, offPosX{0};
    Ref<RectTransform> loadingImg;
    Ref<Button> toggleButton;
    float speed = 2;          ///< the motion takes 1 / (3 * speed) seconds
    float rotateSpeed = 360;  ///< of the spinner, in degrees a second
    bool loading = false;
    bool switching = false;
    /// Progress of the motion. All switches share it: of two that move at the same time, the first to arrive restarts
    /// the other.
    static inline ProcessValue<float> t;
};

}  // namespace harvale
