#pragma once
/// A private tournament in the list of all that are open to the player. A tap chooses it.

#include "engine/ui/Button.h"
#include "server/records/Fishing.h"

namespace harvale {

class FishingTournamentDetailsPrefab : public Component {
    HARVALE_COMPONENT(FishingTournamentDetailsPrefab)
public:
    void AddDetailsToPrefab(const TournamentList& details);
    const TournamentList& Tournament() const { return tournament; }
    /// Chooses this one, and no other of the list.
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
