#include "server/records/Fishing.h"

#include "server/requests/Rows.h"

namespace harvale {

Reply<FishingLeaderboardData> HV_Requests::GetFishingLeaderBoardData(int limit) {
    return Ask<FishingLeaderboardData>(Get(HV_Api::getFishingLeaderBoardUrl.Query({{"limit", limit}})),
                                       {.success = "Get Fishing LeaderBoard Result success!"});
}

Reply<FishingTournamentHistoryData> HV_Requests::GetFishingHistoryData() {
    return Ask<FishingTournamentHistoryData>(
        Get(HV_Api::getFishingHistoryUrl),
        {.payload = "data.gameHistory", .decoder = Decoder::Full, .success = "Get Fishing History Result success!"});
}

/// Joins the tournament when `isPayingToJoin` is set.
Reply<SpeedFishingTournamentData> HV_Requests::GetSpeedFishingTournament(bool isPayingToJoin) {
    const ServerUrl& url = isPayingToJoin ? HV_Api::joinSpeedFishingUrl : HV_Api::getSpeedFishingUrl;
    return Ask<SpeedFishingTournamentData>(Get(url), {.success = "Get Speed Fishing Tournament Result success!"});
}

Task<Response> HV_Requests::CheckFishingTourCode(const std::string& fishingTournamentKey) {
    return Ask(Get(HV_Api::joinFishingTournamentUrl.With(fishingTournamentKey)),
               {.success = "Get Fishing Tournament code Check success!"});
}

Task<Response> HV_Requests::GetFishingTourValidity(const std::string& fishingTournamentID) {
    return Ask(Get(HV_Api::checkFishingTournamentUrl.With(fishingTournamentID)),
               {.success = "Get Fishing Tournament Check success!"});
}

Reply<FishingTournamentLeaderboardData> HV_Requests::GetFishingTourLboardDetails(
    const std::string& fishingTournamentId) {
    return Ask<FishingTournamentLeaderboardData>(
        Get(HV_Api::getCurrentFishTourDetailsUrl.With(fishingTournamentId)),
        {.decoder = Decoder::Full, .success = "Get Fishing Current Tournament Details success!"});
}

Reply<FishingTournamentList> HV_Requests::GetFishingTourList() {
    return Ask<FishingTournamentList>(
        Get(HV_Api::getFishTourListUrl),
        {.decoder = Decoder::Full, .success = "Get Fishing Tournament Details List success!"});
}

}  // namespace harvale
