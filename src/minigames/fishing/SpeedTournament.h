#pragma once
/// Speed fishing: a free trial, and a tournament with an entry fee. Its cards belong to the lobby (`LakeUi::ShowCard`).

#include "core/Panel.h"
#include "engine/scene/Singletons.h"
#include "server/Maybe.h"
#include "server/Orders.h"
#include "server/records/Fishing.h"
#include "session/LoadGameData.h"

namespace harvale {

class SpeedTournament : public SingletonMono<SpeedTournament> {
    HARVALE_COMPONENT(SpeedTournament)
public:
    void OpenSelection();
    /// Opens the card to play if the player has joined the tournament, otherwise the card to join it. Shows a message
    /// if there is no tournament.
    void Check();
    void OpenPayConfirmation();
    Task<> PayToJoin();

protected:
    void OnStart() override;

private:
    void BindCards();
    void BindPopups();
    Task<bool> Fetch();
    void OpenJoinCard();
    void OpenGameCard();
    void BuyCurrency();

    Orders orders{*this, [this] { return Fetch(); }, LoadGameData::UnclearAmong("tournament")};
    Maybe<SpeedFishingTournamentData> data;

    Needed<GameObject> sf_selectionPanel, sf_joinPanel, sf_GamePanel;
    Needed<Button> sf_BackBtn, sf_freeTrialStartBtn, sf_tournamentStartBtn, sf_LearnBtn, sf_knowMoreBtn;
    Needed<Button> sf_JoinBackBtn, sf_joinKnowMoreBtn, sf_joinBtn, sf_GameBackBtn, sf_GameLearnBtn, sf_GameStartBtn;
    Needed<Text> sf_joinMsgTxt, sf_joinNoteTxt, sf_currentPoolTxt;

    Needed<Panel> sf_PayConfirmPanel, sf_InsufficientBalPanel;
    Needed<Text> sf_PayTitleTxt, sf_PayMsgTxt, sf_PayBtnTxt;
    Needed<Button> sf_PayGoBackBtn, sf_PayBtn, sf_InsufficientBalGoBackBtn, sf_InsufficientBalBuyBtn;
    Needed<GameObject> lakeLoader;
};

}  // namespace harvale
