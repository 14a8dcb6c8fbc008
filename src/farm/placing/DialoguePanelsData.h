#pragma once
/// The farm's panels that float above objects, for whoever needs one before it was ever opened. Those that are not
/// there read as none.

#include "engine/scene/Singletons.h"

namespace harvale {

class DialoguePanelsData : public SingletonDestroy<DialoguePanelsData> {
    HARVALE_COMPONENT(DialoguePanelsData)
public:
    Ref<GameObject> deployConfirmationPanel, backToInventoryPanel;
    Ref<GameObject> shedFeedingPanel, cropSeedingPanel, cropWateringPanel, cropHarvestingPanel;
    Ref<GameObject> shedPanel, collectPanel;

    /// Arranging the farm needs the room.
    void DisableWorldPanels();
};

}  // namespace harvale
