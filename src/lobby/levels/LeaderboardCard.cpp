/*
 * Shows a row of the leaderboard and keeps a copy of it, whose farm code the visit button uses.
 * VisitFarm turns away an empty code and the player's own farm without asking the server.
 * Otherwise it searches by the code and leaves the id of the matching farm in VisitRequest for the
 * map.
 */
#include "lobby/levels/LeaderboardCard.h"

#include "core/ShowMessage.h"
#include "core/constants/FeatureIdConst.h"
#include "engine/text/Text.h"
#include "hud/Lobby.h"
#include "hud/MenuPanelUi.h"
#include "hud/PanelButton.h"
#include "lobby/levels/XPLevelStat.h"
#include "lobby/map/VisitRequest.h"
#include "server/HV_Requests.h"
#include "server/records/Farm.h"
#include "session/LoadGameData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(LeaderboardCard, Component, placeText, farmNameText, pointsText, visitBtn)

namespace {

void Tell(const std::string& message) {
    ShowMessage::instance()->SetMessage(message, 1);
}

}  // namespace

void LeaderboardCard::OnStart() {
    visitBtn->onClick.Add([this] { return VisitFarm(); });
}

void LeaderboardCard::SetupData(const XPLeaderboard& row, int place) {
    leaderboard = row;
    GetComponent<XPLevelStat>()->Show(row.badge_url, row.level, row.league);
    placeText->SetText(std::to_string(place));
    farmNameText->SetText(row.name);
    pointsText->SetText(Lobby::ConvertToDecimals(row.xp_points, false) + " XP");
}

/// Loads the world map, which then opens the farm.
Task<> LeaderboardCard::VisitFarm() {
    // A copy of its own, because SetupData may put another row into `leaderboard` while the search
    // is awaited.
    const std::string code = leaderboard.code;
    if (code.empty()) co_return Tell("This farm is not marked!");
    const Shared<Farm> own = LoadGameData::instance()->GetFarm();
    if (own && EqualsIgnoreCase(code, own->code)) co_return Tell("You can't visit your own farm.");
    const auto reply = co_await HV_Requests::instance()->SearchFarmByCode(code);
    if (!HasObject() || !IsObjectActive()) co_return;  // the player has left the list meanwhile
    if (!reply.success) co_return Tell(reply.statusMessage);
    if (!reply.result || reply.result->empty()) co_return Tell("Farm is not found with the code: " + code);
    for (const Farm& farm : *reply.result) {
        // The reply is a list, so each code is compared again, ignoring case: "ab1" matches "AB1"
        // but not "AB12".
        if (!EqualsIgnoreCase(farm.code, code)) continue;
        if (!MayUseFeature(FeatureIdConst::FEATURE_VISIT_A_FARM)) co_return;
        // Must be set before the map opens, as the map learns from it which farm to show.
        VisitRequest::Set(farm.id);
        co_return MenuPanelUi::instance()->OpenMap();
    }
}

}  // namespace harvale
