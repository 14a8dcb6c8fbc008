#pragma once
/// The farm's panels that float above objects, also those that were never opened. Null for panels that the scene lacks.

#include "engine/scene/Singletons.h"

namespace harvale {

class DialoguePanelsData : public SingletonDestroy<DialoguePanelsData> {
    HARVALE_COMPONENT(DialoguePanelsData)
public:
    Ref<GameObject> deployConfirmationPanel, backToInventoryPanel;
    Ref<GameObject> shedFeedingPanel, cropSeedingPanel, cropWateringPanel, cropHarvestingPanel;
    Ref<GameObject> shedPanel, collectPanel;

    /// Hides the panels for sheds, seeding and collecting: arranging the farm needs the room.
    void DisableWorldPanels();
};

}  // namespace harvale
