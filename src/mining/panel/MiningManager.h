#pragma once
/// What the mining panel's cards and buttons call. It tells the player how it went:
///
///     Run(MiningManager::instance()->HvxMining(card, 80));

#include "core/Unread.h"
#include "engine/scene/Singletons.h"
#include "mining/panel/ActiveMineCard.h"
#include "mining/panel/AssetMineCard.h"
#include "mining/panel/HvxMineCard.h"

namespace harvale {

class MiningManager : public SingletonMono<MiningManager> {
    HARVALE_COMPONENT(MiningManager)
public:
    // The cards that the panel's panes and popups are about; none once they have gone.
    Ref<HvxMineCard> selectedHvxMine;
    Ref<AssetMineCard> selectedAssetMine;
    Ref<ActiveMineCard> selectedActiveMine;

    // What the cards do when they are chosen or their buttons are tapped.
    void SelectAssetToStartHvxMine(Ref<HvxMineCard> card);
    void SelectAssetToStartMine(Ref<AssetMineCard> card);
    void SelectMineToPlay(Ref<ActiveMineCard> card);
    void SelectMineToHire(Ref<ActiveMineCard> card);
    void SelectMineToCancel(Ref<ActiveMineCard> card) { Run(CancelMining(card)); }
    void SelectMineToShare(Ref<ActiveMineCard> card);
    void SelectMineToCollect(Ref<ActiveMineCard> card) { Run(CollectMine(card)); }

    Task<> HvxMining(Ref<HvxMineCard> card, int qty);
    Task<> AssetMining(Ref<AssetMineCard> card);
    Task<> CollectMine(Ref<ActiveMineCard> card);

    /// The player plays the next stage himself, at the lake.
    Task<> PlayMining(Ref<ActiveMineCard> card);
    /// Others play it, or all that are left, for a fee.
    Task<> HireMining(Ref<ActiveMineCard> card, bool isPrivate, bool isForAll);
    /// Nobody has taken the job yet, and nobody shall.
    Task<> CancelMining(Ref<ActiveMineCard> card);

private:
    Unread nextCard;  // in the place of one that has been collected
};

}  // namespace harvale
