#pragma once
/// The next stage of a mining takes a round at the lake: the player goes himself, or hires others. What that asks of
/// him stands in front of the mining panel.

#include "core/Panel.h"
#include "engine/ui/Toggle.h"
#include "mining/panel/ActiveMineCard.h"

namespace harvale {

class StagePopups : public Component {
    HARVALE_COMPONENT(StagePopups)
public:
    void OfferToPlay(const ActiveMineCard& mine);
    /// Asks for the fee first when it isn't known.
    Task<> OfferToHire(Ref<ActiveMineCard> mine);
    void Close();

protected:
    void OnStart() override;

private:
    void Play();
    void ShowMiner();
    void ShowHireOptions();
    Task<> Hire();

    Needed<Panel> playPanel, hirePanel;
    Needed<Text> playMsgTxt;
    Needed<Button> playMineBtn, playDisableMineBtn, playHireBtn;
    Needed<Toggle> hireSingleGameBtn, hireMultiGameBtn, hirePrivateBtn;
    Needed<Text> hireSinglePriceTxt, hireMultiGameCountTxt, hireMultiPriceTxt;
    Needed<GameObject> hirePublicMsgObj;
    Needed<Button> hireMinersBtn;
    Decimal singleJobFee, multiJobFee;
};

}  // namespace harvale
