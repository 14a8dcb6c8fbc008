#pragma once
/// The lobby's cards for the quests of the season.

#include "core/widgets/CardList.h"
#include "engine/scene/Singletons.h"
#include "server/records/Rewards.h"

namespace harvale {

class LobbySeasonalEventsCards : public SingletonMono<LobbySeasonalEventsCards> {
    HARVALE_COMPONENT(LobbySeasonalEventsCards)
public:
    void LoadEventsUi(const std::vector<Quest>& quests);

private:
    Needed<CardList> eventCardHolder;
};

}  // namespace harvale
