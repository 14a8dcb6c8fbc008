#pragma once
/// One line at the upper edge with hints and refusals while the player arranges the farm. It disappears by itself.

#include <string>

#include "engine/scene/Singletons.h"
#include "engine/ui/Graphic.h"

namespace harvale {

class ToolTip : public SingletonDestroy<ToolTip> {
    HARVALE_COMPONENT(ToolTip)
public:
    /// Replaces a line or toast that still shows.
    void showToolTip(const std::string& text, double seconds = 2);
    /// Shows a hint only once, which `setting` remembers until the player signs out. With an empty hint, only sets
    /// `setting`.
    void showHintOnce(const char* setting, const std::string& hint);
    void Hide() { secondsLeft = 0; }
    static bool IsAnyShown() { return exists() && instance()->secondsLeft > 0; }

protected:
    void OnLateFrame() override;

private:
    Ref<GameObject> holder;
    Ref<Text> content;
    double secondsLeft = 0;
};

}  // namespace harvale
