/*
 * Converts between extracts, tokens and assets, and runs token mining. The catalogues of assets
 * and extracts supply what can be converted; a conversion then returns a Conversion record. For
 * mining, MineHVX starts a run, GetActiveHVXMiningsStatus shows those under way, and
 * CollectHVXFromMining takes the mining's id to collect it. Failures of the catalogue and config
 * calls don't end the session, while the other rows leave that rule at its default.
 */
#include "server/records/Mining.h"
#include "server/requests/Rows.h"

namespace harvale {

// --- Conversion ------------------------------------------------------------------------------------------------------

Reply<GcAssets> HV_Requests::GetGcAssets() {
    // Both catalogues name their list and treat the presence of data as success.
    return Ask<GcAssets>(
        Get(HV_Api::getGcAssets),
        {.list = "gcAssets", .success = "Get HVX assets data success!", .dataMeanSuccess = true, .endsSession = false});
}

Reply<GcExtracts> HV_Requests::GetGcExtracts() {
    return Ask<GcExtracts>(Get(HV_Api::getGcExtracts), {.list = "gcExtracts",
                                                        .success = "Get HVX extracts data success!",
                                                        .dataMeanSuccess = true,
                                                        .endsSession = false});
}

Reply<Conversion> HV_Requests::ConvertExtractToGc(const std::string& assetId, int quantity, double difficulty) {
    // Quantity is a whole number here, while the opposite direction below takes a fractional
    // amount.
    return Ask<Conversion>(
        Post(HV_Api::convertExtractToGcUrl, {{"assetId", assetId}, {"quantity", quantity}, {"difficulty", difficulty}}),
        {.payload = "data.conversion"});
}

Reply<Conversion> HV_Requests::ConvertGcToAsset(const std::string& assetId, double amount, bool isSh) {
    // Sent as a JSON object, so that the amount arrives as a number and isSh as true or false. The
    // conversion above uses form fields instead.
    const JsonValue order = JsonValue::Object{{"assetId", assetId}, {"amount", amount}, {"isSh", isSh}};
    return Ask<Conversion>(PostJson(HV_Api::convertGcToAssetUrl, order.ToJson()), {.payload = "data.conversion"});
}

// --- Token mining ----------------------------------------------------------------------------------------------------

Reply<std::string> HV_Requests::GetHVXMiningConfigData() {
    // The text decoder hands over the config as a string, without a record, so reading its content
    // is up to the caller.
    return Ask<std::string>(Get(HV_Api::hvxMiningUrl), {.decoder = Decoder::Text,
                                                        .success = "Get HVX Mining data success!!",
                                                        .needsData = false,
                                                        .endsSession = false,
                                                        .unreadableLog = "HVX Mining response format error: "});
}

Task<Response> HV_Requests::MineHVX(const std::string& assetId, int quantity) {
    // Returns no mining id; the caller finds the new run through GetActiveHVXMiningsStatus.
    return Ask(Post(HV_Api::startHvxMiningUrl, {{"assetId", assetId}, {"quantity", quantity}}),
               {.success = "Mining Success!!", .unreadableLog = "HVX Mining response error: "});
}

Reply<Conversion> HV_Requests::CollectHVXFromMining(const std::string& miningId, const std::string& version) {
    // The version is sent under the key "type". The record is read from the default place, not
    // from "data.conversion" as in the conversions.
    return Ask<Conversion>(
        Post(HV_Api::collectHVXFromMining, {{"id", miningId}, {"type", version}}),
        {.success = "HVX Collect Request Success!!", .unreadableLog = "HVX Mining response error: "});
}

ListReply<ActiveHVXMiningData> HV_Requests::GetActiveHVXMiningsStatus() {
    // Of the rows in this family, only this one sets the check, to EnvelopeFirst. Keep it when
    // changing the other rules.
    return Ask<std::vector<ActiveHVXMiningData>>(
        Get(HV_Api::getHVXMiningStatusUrl),
        {.success = "Get active HVX mining status success!", .needsData = false, .check = ReplyCheck::EnvelopeFirst});
}

}  // namespace harvale
