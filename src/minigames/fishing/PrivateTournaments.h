#pragma once
/// Tournaments among friends, known by a code: the list of those that are open to the player, and of the chosen one its
/// facts, its board, prizes and winners. Each has a page of its own.

#include <string>
#include <vector>

#include "core/Panel.h"
#include "core/widgets/CardList.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/InputField.h"
#include "server/records/Fishing.h"

namespace harvale {

class PrivateTournaments : public SingletonMono<PrivateTournaments, Panel> {
    HARVALE_COMPONENT(PrivateTournaments)
public:
    /// From the lobby: the list, or the question for a code when it is empty.
    void OnClickPrivateTour();
    /// A link that leads to a tournament goes on here.
    Task<> FollowLink();
    /// The player has chosen it.
    void UpdateCurrentTournamentData(const TournamentList& tournament);

protected:
    void OnStart() override;
    void OnSecond() override;
    void OnGone() override;

private:
    void ShowPage(const Ref<GameObject>& page);
    void GoBack();

    void EnterCode(InputField& field);
    Task<> CheckTournamentCode(std::string code, std::string keyOfChosen);
    Task<> GetActiveTournamentList(bool asksForCode);
    void AddTournamentList(const FishingTournamentList& list);
    void ClearCurrentTournamentDisplayData();
    void ShowPhase();
    void ShowTournamentTime();
    Task<> Play();
    Task<> OpenBoard();
    void ShowWinners(const std::vector<Winner>& winners, const std::string& currency);

    TournamentList chosen;
    std::string currentTournamentCode;  ///< of the tournament to be chosen when the list comes

    std::vector<Ref<GameObject>> pages;
    Needed<GameObject> privateTourDetailPanel, privateTourLeaderboardPanel, privateTourPoolPrizePanel,
        privateTourHistoryPanel;
    Needed<Button> privateTourDetailsBackBtn;
    Needed<GameObject> lakeLoader;

    Needed<Panel> privateTourCodePanel;
    Needed<InputField> privateTourCodeInputField, privateTourDetailsCodeInputField;
    Needed<Button> privateTourCodeJoinBtn, privateTourCodeEnterBtn, privateTourKnowMoreBtn, privateTourCodePanelBackBtn;

    Needed<CardList> tournaments;
    Needed<GameObject> currentTourFacts, chooseTourHint;  // of the chosen one, or the request to choose
    Needed<Text> currentTourName, currentTourTimeLeft, currentTourTimeLeftHolderText, currentTourPrize;
    Needed<Button> privateTourPlayBtn, privateTourLeaderboardBtn;

    Needed<CardList> ranks, poolPrizes, pastWinners;
    Needed<GameObject> privateTourNoDataLBoardMidPanel, privateTourNoHistoryPanel;
    Needed<Text> privateLboardTourNameText, privateLboardTimeText, privateLboardPoolPrizeText, privateHistoryName;
    Needed<Button> privateTourLboardPlayBtn, privateLboardPoolPrizeBtn, privateTourLboardHistoryBtn;
};

}  // namespace harvale
