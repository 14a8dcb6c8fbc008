#include "minigames/events/SeasonalEventCard.h"

#include "core/HV_Core.h"
#include "core/ImageLoadHelper.h"
#include "core/PanelRegistry.h"
#include "minigames/events/SeasonalEventPanel.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(SeasonalEventCard, Component, image, eventName, status, statusParent, button, questId)

namespace {

const char* StatusOf(const Quest& quest) {
    if (quest.totalClaimed >= quest.totalSupply) return "Overview";
    if (!quest.canClaim) return "";
    return quest.claimed ? "Claimed!" : "Claim!";
}

}  // namespace

void SeasonalEventCard::OnStart() {
    button->onClick.Add([this] { Follow(); });
}

void SeasonalEventCard::Init(const Quest& quest) {
    questId = quest.id;
    isInApp = quest.inapp;
    screen = quest.inapp_screen;
    link = quest.linkurl;
    ImageLoadHelper::LoadImage(quest.img_url, image, 300, true);
    eventName->SetText(quest.name);
    const std::string text = StatusOf(quest);
    status->SetText(text);
    statusParent->SetActive(!text.empty());
    button->SetInteractable(text != "Claimed!");
}

void SeasonalEventCard::Follow() const {
    if (!isInApp) {
        if (!link.empty()) HV_Core::OpenLink(link);
    } else if (screen.empty()) {
        SeasonalEventPanel::instance()->SetSelectedQuest(questId);
    } else {
        PanelRegistry::OpenByCode(screen);
    }
}

}  // namespace harvale
