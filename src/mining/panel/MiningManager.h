#pragma once
/// Asks the server for all that the mining panel does, and tells how it went:
///
///     Run(MiningManager::instance()->HvxMining(card, 80));
///
/// A reply changes the card that it was asked for, or none when that has gone. After a failure of something that costs,
/// its list is loaded anew before the button works again: the player then sees whether he has paid.

#include "engine/scene/Singletons.h"
#include "mining/panel/ActiveMineCard.h"
#include "mining/panel/HvxMineCard.h"

namespace harvale {

class MiningManager : public SingletonMono<MiningManager> {
    HARVALE_COMPONENT(MiningManager)
public:
    // The cards that the panel's panes and popups are about; none once they have gone.
    Ref<HvxMineCard> selectedHvxMine;

    // What the cards do when they are chosen or their buttons are tapped.
    void SelectAssetToStartHvxMine(Ref<HvxMineCard> card);
    void SelectMineToCollect(Ref<ActiveMineCard> card) { Run(CollectMine(card)); }

    Task<> HvxMining(Ref<HvxMineCard> card, int qty);
    Task<> CollectMine(Ref<ActiveMineCard> card);
};

}  // namespace harvale
