#pragma once
/// A page of the job board with past jobs: those that the player's miner has done, or those that others have done for
/// the player.

#include "core/Latest.h"
#include "core/widgets/CardList.h"
#include "core/widgets/Pager.h"
#include "server/records/Mining.h"

namespace harvale {

class JobHistory : public Component {
    HARVALE_COMPONENT(JobHistory)
public:
    void Renew() { Run(Load(pages->Page())); }

protected:
    void OnCreate() override;
    void OnEnable() override { Run(Load(0)); }

private:
    Task<> Load(int page);
    void Show(const std::vector<MiningHistory>& entries);

    bool isHiring = false;
    Needed<Text> historyTotalEarningsTxt;
    Needed<CardList> rows;
    Needed<Pager> pages;
    Needed<GameObject> loader, reloadView;
    Needed<Button> retryBtn;
    Latest loads{*this};
    int total = 0;
};

}  // namespace harvale
