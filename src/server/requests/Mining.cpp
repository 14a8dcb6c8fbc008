/*
 * Covers mining by the player himself, mining of assets, and the jobs by which players hire each
 * other as miners. Most methods are a single Ask, with two helpers that reshape the JSON where it
 * doesn't fit the record. UpdateMiningJobProgress differs: it encrypts its report first and then
 * waits for the answer. The ids are not interchangeable: some calls name a mine, others a
 * conversion or a job.
 */
#include "server/records/Mining.h"

#include "server/SecureMessage.h"
#include "server/requests/Rows.h"

namespace harvale {
namespace {

// Turns a list into its first element, so that a single record can be read from it: [a, b] becomes
// a, and an empty list becomes a default JsonValue. The element is copied into a new value before
// the assignment, which replaces the list that owns it.
void KeepFirst(JsonValue& list) {
    list = list.Items().empty() ? JsonValue() : JsonValue(list.Items().front());
}

// Derives a flag from the status text: "in-active" gives true, any other text false. The
// comparison is exact, hyphen included. A value that isn't an object is left as it is.
void AddAvailability(JsonValue& miner) {
    if (miner.IsObject()) miner.Set("isAvailable", miner["status"].AsText() == "in-active");
}

}  // namespace

// --- Minings ---------------------------------------------------------------------------------------------------------

ListReply<MineableAssetData> HV_Requests::GetMineableAssets() {
    return Ask<std::vector<MineableAssetData>>(Get(HV_Api::getAssetMiningListUrl), {.decoder = Decoder::Full});
}

Task<Response> HV_Requests::StartAssetMining(const std::string& id, double proMix, double hvx, double time) {
    // The last three parameters are all doubles, so swapped arguments still compile. Note that
    // proMix comes before hvx in the signature but after it in the form.
    return Ask(
        Post(HV_Api::startAssetMiningUrl,
             {{"mine_asset_short_id", id}, {"hvx_amount", hvx}, {"pro_mix_amount", proMix}, {"time_required", time}}),
        {});
}

Reply<Conversion> HV_Requests::CollectProAssetFromMining(int conversionId) {
    // "data.asset" is the path that GetActiveProAssetMinings reads as a list. Here the caller
    // wants one conversion, so KeepFirst cuts the list down before it is decoded; further entries
    // are dropped.
    return Ask<Conversion>(
        Post(HV_Api::collectProAssetFromMining, {{"conversionId", conversionId}}),
        {.payload = "data.asset", .prepare = KeepFirst, .unreadableLog = "Pro Asset Mining Collect response error: "});
}

Task<Response> HV_Requests::CollectAssetFromMining(int mineId) {
    // Takes the id of the mine, while the collect call above takes the id of a conversion. Both
    // are plain ints, so the compiler won't notice a mix-up.
    return Ask(Post(HV_Api::collectAssetMining, {{"mineId", mineId}}), {.unreadableLog = "Collect asset error: "});
}

ListReply<Conversion> HV_Requests::GetActiveProAssetMinings() {
    // Reads the whole list at "data.asset", without KeepFirst.
    return Ask<std::vector<Conversion>>(Get(HV_Api::getActiveProAssetMinesUrl),
                                        {.payload = "data.asset", .decoder = Decoder::Full, .needsData = false});
}

ListReply<ActiveMiningData> HV_Requests::GetActiveAssetMinings() {
    // Reads only the "in-progress" part of the data; whatever else the server sends beside it
    // doesn't reach the caller.
    return Ask<std::vector<ActiveMiningData>>(
        Get(HV_Api::getActiveMiningListUrl),
        {.payload = "data.in-progress", .decoder = Decoder::Full, .success = "Get active mining success!"});
}

ListReply<ActiveMiningData> HV_Requests::GetActiveAssetMiningsStatus() {
    return Ask<std::vector<ActiveMiningData>>(Get(HV_Api::getAssetMiningStatusUrl),
                                              {.success = "Get active mining status success!", .needsData = false});
}

Reply<MiningJobsStatusData> HV_Requests::StartSelfMining(int mineId) {
    // The mine id goes into the query of the address and the POST has no fields. Posting,
    // cancelling and accepting a job work the same way, in contrast to the collect calls, which
    // send form fields.
    return Ask<MiningJobsStatusData>(Post(HV_Api::startSelfMineUrl.Query({{"mineId", mineId}})),
                                     {.success = "Seld mining success!", .needsData = true});
}

// --- Jobs ------------------------------------------------------------------------------------------------------------

Reply<MiningJobsData> HV_Requests::PostMiningJob(int mineId, int stage, bool isPrivate, bool autoPost) {
    return Ask<MiningJobsData>(
        Post(HV_Api::hireMinerUrl.Query(
            {{"mineId", mineId}, {"stage", stage}, {"isPrivate", isPrivate}, {"autoPost", autoPost}})),
        {.success = "Hire miner job post success!", .needsData = true});
}

Reply<MiningJobsData> HV_Requests::CancelMiningJob(int mineId, int stage) {
    // Mine and stage together name the job to cancel, as they did when it was posted. Accepting
    // uses the job's own id instead.
    return Ask<MiningJobsData>(Post(HV_Api::cancelMiningJobUrl.Query({{"mineId", mineId}, {"stage", stage}})),
                               {.success = "Cancel job post success!"});
}

Reply<MiningJobsData> HV_Requests::AcceptMiningJob(int jobId) {
    return Ask<MiningJobsData>(Post(HV_Api::miningAcceptJobUrl.Query({{"jobId", jobId}})),
                               {.success = "Mining job accept success!", .needsData = true});
}

Reply<MiningJobsStatusData> HV_Requests::UpdateMiningJobProgress(int jobId, std::string miniGameResult) {
    // Job and result are joined before encryption: job 12 with result "3" gives "12:3". The id is
    // not sent separately, so it has to stay in this text. The result is a by-value parameter
    // since the coroutine can outlive the caller's string.
    const std::optional<std::string> report =
        co_await SecureMessage::Encrypt(fmt::format("{}:{}", jobId, miniGameResult));
    // Without an encrypted report nothing is sent, and the job's progress on the server stays as
    // it was.
    if (!report) co_return ResponseOf<MiningJobsStatusData>{Response::Failure()};
    const ResponseOf<MiningJobsStatusData> reply = co_await Ask<MiningJobsStatusData>(
        Post(HV_Api::miningInprogressJobUrl, {{"data", *report}}), {.success = "Mining job status update success!"});
    co_return reply;
}

ListReply<MiningJobsData> HV_Requests::GetMiningJobList() {
    return Ask<std::vector<MiningJobsData>>(Get(HV_Api::getMiningJobListUrl),
                                            {.success = "Get mining jobs list success!"});
}

Reply<MiningAvatarStatusData> HV_Requests::GetMiningAvatarStatus() {
    // AddAvailability has to run before decoding, as it writes "isAvailable" into the JSON from
    // which the record is read.
    return Ask<MiningAvatarStatusData>(Get(HV_Api::getMiningAvatarStatusUrl),
                                       {.prepare = AddAvailability, .success = "Get mining avatar status success!"});
}

Reply<MiningHistoryList> HV_Requests::GetMiningJobHistory(int page, int limit) {
    // Page and limit are passed on unchanged, so the caller must count pages the way the server
    // does.
    return Ask<MiningHistoryList>(Get(HV_Api::getJobHistoryUrl.Query({{"page", page}, {"limit", limit}})),
                                  {.list = "history", .success = "Get mining job history success!"});
}

Reply<MiningHistoryList> HV_Requests::GetMiningHireHistory(int page, int limit) {
    return Ask<MiningHistoryList>(Get(HV_Api::getHiringHistoryUrl.Query({{"page", page}, {"limit", limit}})),
                                  {.list = "history", .success = "Get mining hire history success!"});
}

}  // namespace harvale
