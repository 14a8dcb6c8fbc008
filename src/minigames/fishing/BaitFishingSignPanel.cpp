#include "minigames/fishing/BaitFishingSignPanel.h"

#include "minigames/fishing/LakeUi.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(BaitFishingSignPanel, TurnSignPanel, (PlayBaitFishingGame))

namespace {

const RationedGame baitFishing{MiniGameType::BAIT, "Bait-Fishing", "baitFishingInfo", &MiniGameCooldownList::bait,
                               &MiniGameCooldownConfig::bait};

}  // namespace

BaitFishingSignPanel::BaitFishingSignPanel() {
    game = baitFishing;
}

bool BaitFishingSignPanel::IsNeeded() {
    return exists() && baitFishing.IsRationed();
}

void BaitFishingSignPanel::PlayBaitFishingGame() {
    ClosePanel();
    LakeUi::instance()->StartBaitFishingTournament();
}

}  // namespace harvale
