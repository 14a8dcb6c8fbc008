#pragma once
/// Switches the panels at the lower edge of the farm: one of them shows at a time.

#include <vector>

#include "engine/scene/Singletons.h"

namespace harvale {

class PanelShifter : public SingletonDestroy<PanelShifter> {
    HARVALE_COMPONENT(PanelShifter)
public:
    static constexpr int PANEL_BUTTONS = 0;  ///< the usual row of buttons
    static constexpr int SELECTED_SEED = 1;
    static constexpr int ACTION_PANEL = 2;  ///< what can be done with the tapped asset

    /// Shows this panel and hides the others. An index without a panel hides them all.
    void ShowPanel(int panelIndex);
    void ShowDefault() { ShowPanel(PANEL_BUTTONS); }

protected:
    void OnStart() override;

private:
    std::vector<Ref<GameObject>> panels = std::vector<Ref<GameObject>>(5);
};

}  // namespace harvale
