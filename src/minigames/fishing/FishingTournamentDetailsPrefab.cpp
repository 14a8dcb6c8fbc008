#include "minigames/fishing/FishingTournamentDetailsPrefab.h"

#include "minigames/fishing/PrivateTournaments.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(FishingTournamentDetailsPrefab, Component, selectHighlighter, endedMark, tournamentBtn,
                         titleText)

void FishingTournamentDetailsPrefab::OnStart() {
    tournamentBtn->onClick.Add([this] { OnClickTournamentBtn(); });
}

void FishingTournamentDetailsPrefab::AddDetailsToPrefab(const TournamentList& details) {
    tournament = details;
    selectHighlighter->SetActive(false);  // a reused card may have been selected
    endedMark->SetActive(details.completed);
    titleText->SetText(details.name);
}

void FishingTournamentDetailsPrefab::OnClickTournamentBtn() {
    for (const GameObject* card : object().parent()->children()) {
        card->GetComponent<FishingTournamentDetailsPrefab>()->selectHighlighter->SetActive(card == &object());
    }
    PrivateTournaments::instance()->UpdateCurrentTournamentData(tournament);
}

}  // namespace harvale
