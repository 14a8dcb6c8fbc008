#include "farm/placing/DialoguePanelsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(DialoguePanelsData, Component, deployConfirmationPanel, backToInventoryPanel, shedFeedingPanel,
                         cropSeedingPanel, cropWateringPanel, cropHarvestingPanel, shedPanel, collectPanel)

/// Hides only the first child of the feeding and seeding panels: the panels themselves must stay active to run
/// routines.
void DialoguePanelsData::DisableWorldPanels() {
    for (const Ref<GameObject>& panel : {shedFeedingPanel, cropSeedingPanel}) {
        if (panel && panel->Child(0)) panel->Child(0)->SetActive(false);
    }
    for (const Ref<GameObject>& panel : {shedPanel, collectPanel}) {
        if (panel) panel->SetActive(false);
    }
}

}  // namespace harvale
