#pragma once
/// The station's popups before a stage of a mining: the player plays for it himself, or hires other players.
///
///     HiringMiners::instance()->StartMiningConfirmation(mining);

#include "core/Panel.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Toggle.h"
#include "mining/RunningMining.h"
#include "server/Maybe.h"

namespace harvale {

class HiringMiners : public SingletonMono<HiringMiners> {
    HARVALE_COMPONENT(HiringMiners)
public:
    void StartMiningConfirmation(const RunningMining& mining);
    void CancelMiningConfirmation(const RunningMining& mining);
    void ClosePopups();

protected:
    void OnStart() override;

private:
    void ShowMiner();
    Task<> SelfMine();
    void OpenHireOptionPanel();
    Task<> HireForOneConfirmation();
    Task<> HireForAllConfirmation();
    /// Loads the fee for a stage. None when it isn't known, which a toast says, and when the player has closed the
    /// popup.
    Task<Maybe<Decimal>> FeeOfStage();
    Task<> HireMiner(bool isForAll);
    void ShareJob();
    Task<> CancelMining();

    Needed<Panel> startMineConfirmWindow, hireOptionsPanel, hireForOneConfirmWindow, hireForAllPanel;
    Needed<Panel> jobPostAcknoledgeWindow, jobShareDisclaimerPopup, cancelMineConfirmWindow;
    Needed<Text> startMineConfirmMsgTxt, hireOptionsConfirmMessage;
    Needed<Button> assignBtn, hireBtn;
    Needed<GameObject> minerStatusObj;
    Needed<Button> hireForOneBtn, hireForAllBtn;
    Needed<Text> hireForOneConfirmTitleTxt, hireForOneConfirmMsgTxt, hireForAllTitleTxt, hireForAllConfirmMessage;
    Needed<Button> hireForOnePayBtn, hireForAll_payBtn;
    Needed<Toggle> privateJobToggle, jobShareDisclaimerToggle;
    Needed<Button> okayBtn, shareBtn, jobShareDisclaimerOkayBtn, cancelBtn;

    RunningMining chosen;  // the mining that the popups are about
};

}  // namespace harvale
