#pragma once
/// The mining panel's popups for the next stage of a mining. Each stage takes a round of fishing: the player plays
/// himself, or hires others.

#include "core/Panel.h"
#include "engine/ui/Toggle.h"
#include "mining/panel/ActiveMineCard.h"

namespace harvale {

class StagePopups : public Component {
    HARVALE_COMPONENT(StagePopups)
public:
    void OfferToPlay(const ActiveMineCard& mine);
    /// Asks the server for the fee, then opens the popup.
    Task<> OfferToHire(Ref<ActiveMineCard> mine);
    void Close();

protected:
    void OnStart() override;

private:
    Task<> Play();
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
