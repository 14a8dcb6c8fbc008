#include "core/PanelShifter.h"

#include "core/ports/FarmScene.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(PanelShifter, Component, (ShowPanel, ShowDefault), panels)

void PanelShifter::OnStart() {
    panels.resize(std::max<size_t>(panels.size(), ACTION_PANEL + 1));
    if (const Ref<GameObject> actions = farmScenePort.assetActionPanel()) panels[ACTION_PANEL] = actions;
}

void PanelShifter::ShowPanel(int panelIndex) {
    for (size_t i = 0; i < panels.size(); ++i) {
        if (panels[i]) panels[i]->SetActive(int(i) == panelIndex);
    }
}

}  // namespace harvale
