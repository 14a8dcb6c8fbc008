#include "mining/mysterybox/CardOpenTrigger.h"

#include "core/AudioManager.h"
#include "mining/mysterybox/BoxOpeningPanel.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(CardOpenTrigger, Component, (PlaySound, StartOpenCard))

void CardOpenTrigger::PlaySound() {
    AudioManager::instance()->Play("MysteryBox", 1);
}

void CardOpenTrigger::StartOpenCard() {
    const Ref<BoxOpeningPanel> panel = BoxOpeningPanel::instance();
    panel->StartRoutine(panel->OpenCard());
}

}  // namespace harvale
