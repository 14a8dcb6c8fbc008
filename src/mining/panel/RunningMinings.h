#pragma once
/// The mining panel's page of running minings.

#include "core/widgets/RetryStrip.h"
#include "mining/ActiveAssetMiningData.h"
#include "mining/panel/ActiveMineCard.h"

namespace harvale {

class RunningMinings : public Component {
    HARVALE_COMPONENT(RunningMinings)
public:
    /// Shows the list as it is now, also while the page is hidden.
    void Show(ActiveAssetMiningData::ListOf list);
    const std::vector<Ref<ActiveMineCard>>& Cards() const { return cards; }
    /// Shows a message when nothing is running, unless another one already explains why there are no cards.
    void ShowWhetherEmpty(bool isExplained);

protected:
    void OnCreate() override;
    void OnEnable() override;

private:
    std::vector<Ref<ActiveMineCard>> cards;
    Needed<GameObject> activeMiningCardsContentHolder, activeMiningsEmptyMsg;
    Needed<RetryStrip> activeMiningsMissing;
    // The number of running minings, on the panel's tab and above the cards
    Needed<GameObject> activeMiningsBadge;
    Needed<Text> activeMiningsCountTxt;
};

}  // namespace harvale
