/*
 * Fetches and claims rewards: the daily wheel, seasonal quests and mystery boxes. Every call that
 * returns a record uses the full decoder. The two claims also keep the session alive on failure
 * and prepare a log line that names what was claimed. Nothing is remembered between a fetch and a
 * claim, so the caller supplies the id.
 */
#include "server/records/Rewards.h"

#include "server/requests/Rows.h"

namespace harvale {

// --- The daily wheel -------------------------------------------------------------------------------------------------

Reply<SpinWheelConfig> HV_Requests::GetSpinWheelAssets() {
    return Ask<SpinWheelConfig>(Get(HV_Api::getSpinWheelAssetsUrl),
                                {.decoder = Decoder::Full, .success = "Get spin wheel data success!"});
}

Reply<SpinWheelResult> HV_Requests::GetSpinWheelResult(const std::string& id) {
    // The id travels in the query, since a GET has no form here.
    return Ask<SpinWheelResult>(Get(HV_Api::getSpinWheelResultUrl.Query({{"id", id}})),
                                {.decoder = Decoder::Full, .success = "Get Spinwheel Result success!"});
}

Reply<SpinWheelConfig> HV_Requests::BuySpinWheel() {
    // Buying is a GET as well and answers with the same record type as GetSpinWheelAssets, not
    // with a spin result.
    return Ask<SpinWheelConfig>(Get(HV_Api::buySpinWheelUrl),
                                {.decoder = Decoder::Full, .success = "Get Spin success!"});
}

// --- Quests and boxes ------------------------------------------------------------------------------------------------

Reply<SeasonalEventQuest> HV_Requests::GetSeasonalEventQuestsData() {
    // The quests are read from the list "quests" into one record.
    return Ask<SeasonalEventQuest>(Get(HV_Api::getSeasonalEventQuestsUrl),
                                   {.list = "quests",
                                    .decoder = Decoder::Full,
                                    .success = "Get seasonal event quests data success!",
                                    .replyLog = "Quests: "});
}

Task<Response> HV_Requests::PostClaimForSeasonalEventQuest(int questId) {
    // The log line is built before the request is sent, so it exists whatever the answer: quest 7
    // gives "... Quest Id = 7". With endsSession off, a failed claim doesn't sign the player out.
    return Ask(Post(HV_Api::postClaimSeasonalEventQeustUrl, {{"id", questId}}),
               {.success = "Done successfull....!",
                .endsSession = false,
                .refusedLog = fmt::format("Error! while doing claim to this quest, Quest Id = {}", questId)});
}

Reply<MysteryBox> HV_Requests::GetMysteryboxData() {
    return Ask<MysteryBox>(Get(HV_Api::getMysteryboxDataUrl),
                           {.decoder = Decoder::Full, .success = "Get mysterybox data success!"});
}

Reply<MysteryboxReward> HV_Requests::PostClaimMysteryBox(int extractId, const std::string& extractName) {
    // The server gets both the id and the extract's name, but the log line holds only the id.
    return Ask<MysteryboxReward>(
        Post(HV_Api::postClaimMysteryBoxUrl, {{"id", extractId}, {"extract", extractName}}),
        {.decoder = Decoder::Full,
         .success = "Done successfull....!",
         .endsSession = false,
         .refusedLog = fmt::format("Error! while doing claim to this Mysterybox,  Id = {}", extractId)});
}

}  // namespace harvale
