#include "minigames/events/LobbySeasonalEventsCards.h"

#include "minigames/events/SeasonalEventCard.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(LobbySeasonalEventsCards, Component, eventCardHolder)

void LobbySeasonalEventsCards::LoadEventsUi(const std::vector<Quest>& quests) {
    eventCardHolder->Show<SeasonalEventCard>(quests,
                                             [](SeasonalEventCard& card, const Quest& quest) { card.Init(quest); });
}

}  // namespace harvale
