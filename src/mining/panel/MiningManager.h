#pragma once
/// Does what the mining panel's cards and buttons ask for, and shows the player the result:
///
///     Run(MiningManager::instance()->HvxMining(card, 80));

#include "engine/scene/Singletons.h"
#include "mining/panel/ActiveMineCard.h"
#include "mining/panel/AssetMineCard.h"
#include "mining/panel/HvxMineCard.h"

namespace harvale {

class MiningManager : public SingletonMono<MiningManager> {
    HARVALE_COMPONENT(MiningManager)
public:
    // The cards that the panel's panes and popups are about; null once they are destroyed.
    Ref<HvxMineCard> selectedHvxMine;
    Ref<AssetMineCard> selectedAssetMine;
    Ref<ActiveMineCard> selectedActiveMine;

    // What the cards do when they are chosen or their buttons are tapped.
    void SelectAssetToStartHvxMine(Ref<HvxMineCard> card);
    void SelectAssetToStartMine(Ref<AssetMineCard> card);
    void SelectMineToPlay(Ref<ActiveMineCard> card);
    void SelectMineToHire(Ref<ActiveMineCard> card);
    Task<> SelectMineToCancel(Ref<ActiveMineCard> card) { return CancelMining(card); }
    Task<> SelectMineToShare(Ref<ActiveMineCard> card);
    Task<> SelectMineToCollect(Ref<ActiveMineCard> card) { return CollectMine(card); }

    Task<> HvxMining(Ref<HvxMineCard> card, int qty);
    Task<> AssetMining(Ref<AssetMineCard> card);
    Task<> CollectMine(Ref<ActiveMineCard> card);

    /// The player plays the next stage himself, at the lake.
    Task<> PlayMining(Ref<ActiveMineCard> card);
    /// Posts the next stage, or all that are left, as paid jobs for other players.
    Task<> HireMining(Ref<ActiveMineCard> card, bool isPrivate, bool isForAll);
    /// Withdraws a job that nobody has taken yet.
    Task<> CancelMining(Ref<ActiveMineCard> card);
};

}  // namespace harvale
