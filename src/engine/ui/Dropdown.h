#pragma once

#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/ui/Control.h"

namespace harvale {

class ScrollView;

/// Lets the player choose one of several texts. The options unfold as a list below the control, or above it near the
/// lower edge of the screen.
class Dropdown : public Control {
    HARVALE_COMPONENT(Dropdown)
public:
    Event<int> onChanged;

    const std::vector<std::string>& options() const { return options_; }
    /// Replaces the options and chooses the first one, without an event.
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

}  // namespace harvale
