#pragma once
/// A row for a private tournament in the list. A tap selects the tournament.

#include "engine/ui/Button.h"
#include "server/records/Fishing.h"

namespace harvale {

class FishingTournamentDetailsPrefab : public Component {
    HARVALE_COMPONENT(FishingTournamentDetailsPrefab)
public:
    void AddDetailsToPrefab(const TournamentList& details);
    const TournamentList& Tournament() const { return tournament; }
    /// Selects this tournament and deselects all others.
    void OnClickTournamentBtn();

protected:
    void OnStart() override;

private:
    Needed<GameObject> selectHighlighter, endedMark;
    Needed<Button> tournamentBtn;
    Needed<Text> titleText;
    TournamentList tournament;
};

}  // namespace harvale
