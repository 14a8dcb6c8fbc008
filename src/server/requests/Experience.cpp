#include "server/records/Experience.h"

#include "server/requests/Rows.h"

namespace harvale {

Task<Response> HV_Requests::SendCurrentXpLevel(int level) {
    return Ask(Post(HV_Api::currentXPLevelUpdateUrl, {{"level", level}}),
               {.success = "User xp level updated successfull....!",
                .endsSession = false,
                .refusedLog = "Error! while sending the current xp level data"});
}

ListReply<XPStats> HV_Requests::GetProfileXPStats() {
    return Ask<std::vector<XPStats>>(Get(HV_Api::getProfileXPStatsUrl),
                                     {.decoder = Decoder::Full,
                                      .success = "Get Profile XP Stats Value Success!",
                                      .needsData = false,
                                      .endsSession = false,
                                      .unreadableLog = "Get Profile XP Stats value response format error: "});
}

ListReply<XPLeaderboard> HV_Requests::GetXPLeaderboards() {
    return Ask<std::vector<XPLeaderboard>>(Get(HV_Api::getXPLeaderboardsUrl),
                                           {.decoder = Decoder::Full,
                                            .success = "Get Profile XP Leaderboard Value Success!",
                                            .needsData = false,
                                            .endsSession = false,
                                            .unreadableLog = "Get  XP Leaderboards value response format error: "});
}

ListReply<XPConfig> HV_Requests::GetXPConfig() {
    return Ask<std::vector<XPConfig>>(Get(HV_Api::getXPConfigUrl),
                                      {.decoder = Decoder::Full,
                                       .success = "Get Profile XP Config Value Success!",
                                       .needsData = false,
                                       .endsSession = false,
                                       .unreadableLog = "Get XP config value response format error: "});
}

}  // namespace harvale
