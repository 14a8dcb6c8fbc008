#pragma once
/// Buttons, toggles, sliders, fields, dropdowns and scroll views. Their looks come from the scene files; here is what
/// they do.

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/BoundCall.h"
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

class Button : public Control {
    HARVALE_COMPONENT(Button)
public:
    /// Handlers added by code. `RemoveAll` leaves those that the scene file binds.
    Event<> onClick;
    std::vector<BoundCall> calls;  ///< bound by the scene file; called first
    std::string sound = "pop";

    /// As if tapped, whether or not the button is shown or usable.
    void Press();
    /// The first label below it; none when it has none.
    Ref<Text> Caption() const { return object().GetComponentInChildren<Text>(true); }
    void SetCaption(const std::string& text);
    /// A spinner in place of the label; taps are ignored meanwhile. The width stays.
    void SetBusy(bool busy);
    bool IsBusy() const { return busy; }

    void OnTap(const PointerEvent&) override;

protected:
    void OnEnable() override;

private:
    void ShowBusy();
    Ref<GameObject> spinner;  // made when it is first needed
    bool busy = false;
};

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
    float Maximum() const { return maximum; }
    /// Set the range before the value.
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

/// A line of text that the keyboard types into.
class InputField : public Control {
    HARVALE_COMPONENT(InputField)
public:
    enum class Content { Standard, Password, WholeNumber, Decimal, Email };
    Content content = Content::Standard;
    int limit = 0;  ///< most characters; 0 = any number
    bool isReadOnly = false;

    Event<const std::string&> onChanged;
    /// Raised when the player ends the edit (Enter, focus lost), not when code sets the text.
    Event<const std::string&> onEndEdit;

    const std::string& text() const { return text_; }
    void SetText(std::string text);
    void SetTextWithoutEvent(std::string text);
    void SetPlaceholder(const std::string& text);
    void SetTextColor(Color color);
    void SetContent(Content content);  ///< shows the same text in the new way
    void TogglePassword();             ///< shows the letters in place of the dots, and back
    /// Marks the field as wrong, with one line of help below when it has a label for that.
    void SetWrong(bool wrong, const std::string& help = "");
    bool IsWrong() const { return wrong; }

    void Focus();
    void EndEdit();
    bool IsFocused() const { return isFocused; }
    void SelectAll();

    void OnPointerDown(const PointerEvent&) override;
    void OnDrag(const PointerEvent&) override;
    bool TakesDrags() const override { return TakesPresses(); }

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;
    void OnFocus() override;
    void OnFocusLost() override;
    void OnKey(const Input::KeyEvent& key) override;
    std::string_view RestingLook() const override { return wrong ? "wrong" : ""; }

private:
    friend class FieldEditing;
    void ReplaceByPlayer(std::string text);
    void ShowText();
    void ShowCursor();
    void PlaceBehindText(GameObject& mark, float from, float to) const;
    int CharacterAt(Vec2 pixels) const;

    Ref<Text> label, placeholder, help;
    Ref<GameObject> caret, selection;  // move along the label's line
    std::string text_;
    int cursor = 0, anchor = 0;  // characters before the cursor, and before the selection's other end
    float scrolled = 0;
    double cursorMovedAt = 0;
    bool wrong = false;
    bool isPastPoint = false;  // of a whole number: what is typed now would be its fraction
};
HARVALE_ENUM(InputField::Content, Standard, Password, WholeNumber, Decimal, Email)

class ScrollView;

/// One of several texts. The options unfold as a list below the control, or above where the screen ends.
class Dropdown : public Control {
    HARVALE_COMPONENT(Dropdown)
public:
    Event<int> onChanged;

    const std::vector<std::string>& options() const { return options_; }
    /// Chooses the first one, without an event.
    void SetOptions(std::vector<std::string> options);
    void AddOption(std::string option);
    int Value() const { return value; }
    void Set(int index);  ///< raises the event on a real change
    void SetWithoutEvent(int index);
    /// The chosen option; "" when there is none.
    const std::string& Caption() const;
    bool IsExpanded() const;
    void Expand();
    void Collapse();

    void OnTap(const PointerEvent&) override;

protected:
    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;
    std::string_view RestingLook() const override;

private:
    Ref<GameObject> AddRow(int index);
    void PlaceList(const ScrollView& view);

    Ref<Text> label;
    Ref<GameObject> list, item;  // the unfolding list, and the template of its rows inside it
    std::vector<std::string> options_;
    int value = 0;
};

/// Moves its content under the finger, with inertia, inside a `Clip`. A row of cards in a list leaves drags and turns
/// of the wheel across it to the list.
class ScrollView : public PointerTarget {
    HARVALE_COMPONENT(ScrollView)
public:
    Needed<RectTransform> content;
    bool horizontal = false, vertical = true;
    float inertia = 0.135F;  ///< what is left of the speed after a second
    bool isElastic = true;
    Event<Vec2> onMoved;

    /// (0, 0) is the lower left end, (0, 1) the top. Where everything fits it reads 0 horizontally and 1 vertically.
    Vec2 NormalizedPosition() const;
    void SetNormalizedPosition(Vec2 position);
    void ScrollToTop() { SetNormalizedPosition({0, 1}); }
    void StopMoving() { speed = Vec2(0); }
    /// Moves just far enough to show the element.
    void Reveal(const RectTransform& element);

    bool TakesPresses() const override { return false; }
    bool TakesDrags() const override { return IsActiveAndEnabled(); }
    void OnPointerDown(const PointerEvent&) override;
    void OnBeginDrag(const PointerEvent&) override;
    void OnDrag(const PointerEvent&) override;
    void OnEndDrag(const PointerEvent&) override;
    bool OnWheel(float steps) override;

protected:
    void OnLateFrame() override;
    void OnDisable() override;

private:
    /// The content against this view's lower left corner.
    Rect ContentRect() const;
    /// How far the content has to move to fill the view again.
    Vec2 Overhang() const;
    void Move(Vec2 movement);
    Vec2 ToUnits(Vec2 pixels) const;
    bool Scrolls(Axis axis) const { return axis == Axis::Horizontal ? horizontal : vertical; }
    /// The nearest view around this one that scrolls along the axis, when this one does not.
    Ref<ScrollView> OuterFor(Axis axis) const;

    Ref<ScrollView> outer;  // that the drag under way belongs to
    Vec2 speed{0}, lastPosition{0};
    bool isDragged = false;
};

/// Goes through a row of cards one at a time: after a drag the nearest card comes to the middle.
class SnapScroll : public PointerTarget {
    HARVALE_COMPONENT(SnapScroll)
public:
    Needed<RectTransform> content;  ///< its children are the cards
    /// The card in the middle changed.
    Event<int> onFocused;

    int FocusedIndex() const { return index; }
    void GoTo(int index);
    void Next() { GoTo(index + 1); }
    void Previous() { GoTo(index - 1); }
    /// From now on the first card follows the last. Call it when the row is complete and laid out, so a frame after it
    /// was filled: its layout is switched off.
    void GoRound();

    bool TakesPresses() const override { return false; }
    bool TakesDrags() const override { return IsActiveAndEnabled(); }
    void OnBeginDrag(const PointerEvent&) override { isDragged = true; }
    void OnDrag(const PointerEvent&) override;
    void OnEndDrag(const PointerEvent&) override;

protected:
    void OnLateFrame() override;

private:
    /// How far the card stands right of the middle.
    float DistanceTo(size_t card) const;
    void Move(float movement);
    int index = 0;
    float roundLength = 0;  // of a row that goes round; 0 for one with ends
    bool isDragged = false;
};

}  // namespace harvale
