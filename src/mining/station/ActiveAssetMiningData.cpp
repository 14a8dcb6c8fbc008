#include "mining/station/ActiveAssetMiningData.h"

#include "core/HV_Timer.h"
#include "core/PopupPanel.h"
#include "core/constants/StoredSettingsConst.h"
#include "engine/base/Log.h"
#include "engine/host/Services.h"
#include "engine/storage/SettingsStore.h"
#include "engine/text/Text.h"
#include "server/HV_Requests.h"
#include "session/AllAssetsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ActiveAssetMiningData, Component)

namespace {

/// Seconds since the last stage has ended; below 0 before that, and for whatever has further stages to come.
double SecondsSinceItsEnd(const ActiveMiningData& mining) {
    const std::optional<DateTime> end = HV_Timer::ServerDate(mining.end_at);
    const bool isLastStage =
        mining.status == ActiveAssetMiningData::STATUS_IN_PROGRESS && mining.current_stage >= mining.total_stage;
    return end && isLastStage ? HV_Timer::instance()->GetActivityTimeConsumedInSec(*end) : -1;
}

}  // namespace

void ActiveAssetMiningData::OnStart() {
    Run(FetchActiveAssetMiningList());
    StartRoutine(WatchForTheEnd());
}

Task<Maybe<std::vector<ActiveMiningData>>> ActiveAssetMiningData::FetchActiveAssetMiningList() {
    const auto reply = co_await HV_Requests::instance()->GetActiveAssetMiningsStatus();
    if (!reply.success) Log::Error("{}", reply.statusMessage);
    if (!reply.success) co_return std::nullopt;
    activeMiningDataList = reply.result.value_or(std::vector<ActiveMiningData>());
    const int count = int(activeMiningDataList.size());
    OnActiveMiningAssetStatus->Raise(count > 0, count);
    co_return activeMiningDataList;
}

std::string ActiveAssetMiningData::GetActiveMiningTimeFormatted(DateTime endTime) {
    return HV_Timer::GetLongTimeInTextFromMin((endTime - HV_Timer::instance()->GetCurrentTime()).Minutes());
}

// --- Finished minings ------------------------------------------------------------------------------------------------

Routine ActiveAssetMiningData::WatchForTheEnd() {
    while (true) {
        co_await RealSeconds(1);
        const std::vector<ActiveMiningData> minings = activeMiningDataList;
        for (const ActiveMiningData& mining : minings) {
            const double seconds = SecondsSinceItsEnd(mining);
            if (seconds >= 0 && !GetMinedIdIfSaved(mining.id)) AcknowledgeMiningCompleted(mining);
            if (seconds < CronJobTime) continue;
            std::erase_if(activeMiningDataList, [&](const ActiveMiningData& one) { return one.id == mining.id; });
            OnActiveMiningAssetCompleted->Raise(mining.id);
        }
    }
}

void ActiveAssetMiningData::AcknowledgeMiningCompleted(const ActiveMiningData& mining) {
    SaveMinedId(mining.id);
    const Shared<AssetDetails> asset = AllAssetsData::instance()->GetAssetDetails(mining.asset_id);
    PopupPanel::instance()->SetMessage(
        "Mining for " + (asset ? asset->name : mining.asset_id) + " is completed. Asset will be credited shortly",
        PopupMessageType::SUCCESS);
}

/// The setting has the ids with a comma before each: ",12,40".
void ActiveAssetMiningData::SaveMinedId(int id) {
    SettingsStore& settings = Services::Settings();
    const std::string saved = settings.GetText(StoredSettingsConst::ACTIVE_MINING_DONE_IDS);
    settings.SetText(StoredSettingsConst::ACTIVE_MINING_DONE_IDS, saved + "," + std::to_string(id));
}

bool ActiveAssetMiningData::GetMinedIdIfSaved(int id) {
    const std::string saved = Services::Settings().GetText(StoredSettingsConst::ACTIVE_MINING_DONE_IDS);
    const auto ids = Split(saved, ',');
    return std::ranges::find(ids, std::to_string(id)) != ids.end();
}

}  // namespace harvale
