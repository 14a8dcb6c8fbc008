#pragma once
/// The mining panel's page with all that runs.

#include "core/widgets/RetryStrip.h"
#include "mining/ActiveAssetMiningData.h"
#include "mining/panel/ActiveMineCard.h"

namespace harvale {

class RunningMinings : public Component {
    HARVALE_COMPONENT(RunningMinings)
public:
    /// As the list is now. The page itself may be hidden.
    void Show(ActiveAssetMiningData::ListOf list);
    const std::vector<Ref<ActiveMineCard>>& Cards() const { return cards; }
    /// Says so when nothing runs, unless something else says why there are no cards.
    void ShowWhetherEmpty(bool isExplained);

protected:
    void OnCreate() override;
    void OnEnable() override;

private:
    std::vector<Ref<ActiveMineCard>> cards;
    Needed<GameObject> activeMiningCardsContentHolder, activeMiningsEmptyMsg;
    Needed<RetryStrip> activeMiningsMissing;
    // On the panel's tab and above the cards
    Needed<GameObject> activeMiningsBadge;
    Needed<Text> activeMiningsCountTxt;
};

}  // namespace harvale
