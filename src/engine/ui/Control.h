#pragma once
/// What buttons, toggles, sliders, fields and dropdowns share. Their looks come from the scene files; their classes say
/// what they do.

#include <functional>
#include <string>

#include "engine/ui/Graphic.h"
#include "engine/ui/Pointer.h"

namespace harvale {

/// What all controls share: they can be switched off, and show their state.
///
/// The image on the control's own object is its box: it is shown in the state's look, and what stands on its `face`
/// moves along when that sinks.
class Control : public PointerTarget {
    HARVALE_COMPONENT(Control)
public:
    bool isInteractable() const { return interactable; }
    void SetInteractable(bool interactable);
    /// Interactable itself and in every group above it.
    bool CanBeUsed() const;
    bool TakesPresses() const override { return IsActiveAndEnabled(); }

    enum class State { Normal, Pressed, Focused, Disabled };
    State state() const { return state_; }

    /// The control that the keyboard speaks to; none when there is none.
    static Ref<Control> Focused() { return focused; }
    /// Hands the keyboard over. The one that had it is told first; an input field then ends its edit.
    static void FocusOn(Ref<Control> next);
    /// Gives the keys of this frame to the control that has the focus; Tab goes on to the next one. A system of the
    /// world's input moment.
    static void ReadKeys();

    /// Plays the sound of a control that the player tapped.
    static void SetSoundPlayer(std::function<void(const std::string& sound)> player);

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;
    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override;
    virtual void OnStateChanged() {}
    virtual void OnFocus() { isFocused = true; }
    virtual void OnFocusLost() { isFocused = false; }
    /// Enter and Space tap what has the focus.
    virtual void OnKey(const Input::KeyEvent& key);
    /// The look of the box when nothing happens to it: "" or "chosen"...
    virtual std::string_view RestingLook() const { return ""; }
    /// Shows what changed at once instead of in the next frame.
    void ShowState();
    static void PlaySound(const std::string& sound);
    /// Forgets a part that was found by its name but belongs to another control inside this one.
    template <class T>
    void KeepOwn(Ref<T>& part) const {
        if (part && BelongsToInnerControl(ObjectOf(*part))) part = nullptr;
    }

    bool isHeld = false, isFocused = false;
    Ref<GameObject> face;

private:
    static const GameObject& ObjectOf(const GameObject& object) { return object; }
    static const GameObject& ObjectOf(const Component& component) { return component.object(); }
    bool BelongsToInnerControl(const GameObject& part) const;
    State FindState() const;
    std::string_view Look() const;
    void MoveFace();
    void PlaceFace(const BoxStyle& box);
    static void ColorFace(const GameObject& object, Color color);
    static void MoveFocus(bool isBackwards);

    static inline Ref<Control> focused;

    bool interactable = true;
    State state_ = State::Normal;
    float sunk = 0;  // how far the face is on its way down, 0 to 1
};

}  // namespace harvale
