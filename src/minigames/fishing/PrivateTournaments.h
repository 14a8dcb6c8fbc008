#pragma once
/// Private tournaments, which the player joins by a code. The first page lists them with the details of the chosen one;
/// the other pages show its leaderboard, prizes and winners.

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
    /// Opens the list, or asks for a code when the list is empty.
    void OnClickPrivateTour();
    /// Opens the tournament to which a link has led the player.
    Task<> FollowLink();
    /// Selects this tournament and shows its details.
    void UpdateCurrentTournamentData(const TournamentList& tournament);

protected:
    void OnStart() override;
    void OnSecond() override;
    void OnHidden() override;

private:
    void ShowPage(const Ref<GameObject>& page);
    void GoBack();

    Task<> EnterCode(Ref<InputField> field);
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
    std::string currentTournamentCode;  ///< code of the tournament to select once the list is loaded

    std::vector<Ref<GameObject>> pages;
    Needed<GameObject> privateTourDetailPanel, privateTourLeaderboardPanel, privateTourPoolPrizePanel,
        privateTourHistoryPanel;
    Needed<Button> privateTourDetailsBackBtn;
    Needed<GameObject> lakeLoader;

    Needed<Panel> privateTourCodePanel;
    Needed<InputField> privateTourCodeInputField, privateTourDetailsCodeInputField;
    Needed<Button> privateTourCodeJoinBtn, privateTourCodeEnterBtn, privateTourKnowMoreBtn, privateTourCodePanelBackBtn;

    Needed<CardList> tournaments;
    Needed<GameObject> currentTourFacts, chooseTourHint;  // details of the chosen tournament; hint to choose one
    Needed<Text> currentTourName, currentTourTimeLeft, currentTourTimeLeftHolderText, currentTourPrize;
    Needed<Button> privateTourPlayBtn, privateTourLeaderboardBtn;

    Needed<CardList> ranks, poolPrizes, pastWinners;
    Needed<GameObject> privateTourNoDataLBoardMidPanel, privateTourNoHistoryPanel;
    Needed<Text> privateLboardTourNameText, privateLboardTimeText, privateLboardPoolPrizeText, privateHistoryName;
    Needed<Button> privateTourLboardPlayBtn, privateLboardPoolPrizeBtn, privateTourLboardHistoryBtn;
};

}  // namespace harvale
