#include "minigames/fishing/FishingTournamentDetailsPrefab.h"

#include "minigames/fishing/LakeUi.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(FishingTournamentDetailsPrefab, Component, selectHighlighter, tournamentBtn, titleText)

void FishingTournamentDetailsPrefab::OnStart() {
    tournamentBtn->onClick.Add([this] { OnClickTournamentBtn(); });
}

void FishingTournamentDetailsPrefab::AddDetailsToPrefab(const TournamentList& details) {
    tournament = details;
    titleText->SetText(details.name);
}

void FishingTournamentDetailsPrefab::OnClickTournamentBtn() {
    Highlight();
    LakeUi::instance()->UpdateCurrentTournamentData(tournament);
}

void FishingTournamentDetailsPrefab::Highlight() {
    for (const GameObject* card : object().parent()->children()) {
        const Ref<FishingTournamentDetailsPrefab> other = card->GetComponent<FishingTournamentDetailsPrefab>();
        if (other) other->selectHighlighter->SetActive(other == this);
    }
}

}  // namespace harvale
