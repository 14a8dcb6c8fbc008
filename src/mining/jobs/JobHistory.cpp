#include "mining/jobs/JobHistory.h"

#include "engine/text/DateTime.h"
#include "engine/text/Numbers.h"
#include "engine/ui/ScrollView.h"
#include "mining/jobs/JobHistoryItem.h"
#include "server/HV_Requests.h"
#include "session/AllAssetsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(JobHistory, Component, isHiring, historyTotalEarningsTxt, rows, pages, loader, reloadView,
                         retryBtn)

namespace {

constexpr int entriesPerPage = 10;

std::string FarmOf(const MiningHistory& entry) {
    return entry.farmName.empty() ? "Harvale Farmer" : entry.farmName;
}

std::string MiningOf(const MiningHistory& entry) {
    const Shared<AssetDetails> asset = AllAssetsData::instance()->GetAssetDetails(entry.activity);
    return (asset ? asset->name : entry.activity) + " Mining";
}

}  // namespace

void JobHistory::OnCreate() {
    pages->onTurned.Add([this](int page) { Run(Load(page)); });
    retryBtn->onClick.Add([this] { Renew(); });
}

/// Loads a page with three requests. If any fails, the retry view replaces the page buttons; rows that have come still
/// show.
Task<> JobHistory::Load(int page) {
    const Latest::Turn turn = loads.Begin(loader);
    reloadView->SetActive(false);
    const Ref<HV_Requests> server = HV_Requests::instance();
    Task<ResponseOf<double>> counting = server->GetGameActivityCount(isHiring ? "total_hire" : "total_jobs");
    Task<ResponseOf<double>> adding = server->GetGameActivityCount(isHiring ? "total_spent" : "total_earn");
    const auto list = co_await (isHiring ? server->GetMiningHireHistory(page + 1, entriesPerPage)
                                         : server->GetMiningJobHistory(page + 1, entriesPerPage));
    const auto count = co_await counting;
    const auto sum = co_await adding;
    if (!turn.Counts()) co_return;
    if (count.success && count.result) total = int(*count.result);
    if (sum.success && sum.result)
        historyTotalEarningsTxt->SetText((isHiring ? "Spends : " : "Earnings : ") + NumberText(*sum.result) + " hvx");
    const bool isAllThere = list.success && count.success && sum.success;
    reloadView->SetActive(!isAllThere);
    pages->object().SetActive(isAllThere);
    if (!list.success) co_return;
    pages->Show(page, entriesPerPage, total);
    Show(list.result ? list.result->history : std::vector<MiningHistory>());
}

void JobHistory::Show(const std::vector<MiningHistory>& entries) {
    rows->Show<JobHistoryItem>(entries, [this](JobHistoryItem& row, const MiningHistory& entry) {
        row.Init(DateTime::Parse(entry.date).Text("dd MMM yy"), isHiring ? MiningOf(entry) : FarmOf(entry),
                 entry.stageFee, isHiring);
    });
    rows->GetComponent<ScrollView>()->ScrollToTop();
}

}  // namespace harvale
