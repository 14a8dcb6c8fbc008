#include "farm/placing/DialoguePanelsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(DialoguePanelsData, Component, deployConfirmationPanel, backToInventoryPanel, shedFeedingPanel,
                         cropSeedingPanel, cropWateringPanel, cropHarvestingPanel, shedPanel, collectPanel)

/// Hides only the first child of the feeding and seeding panels: below a hidden panel, no card could open again.
void DialoguePanelsData::DisableWorldPanels() {
    for (const Ref<GameObject>& panel : {shedFeedingPanel, cropSeedingPanel}) {
        if (panel && panel->Child(0)) panel->Child(0)->SetActive(false);
    }
    for (const Ref<GameObject>& panel : {shedPanel, collectPanel}) {
        if (panel) panel->SetActive(false);
    }
}

}  // namespace harvale
