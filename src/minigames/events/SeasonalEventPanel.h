#pragma once
/// A quest of the season: its parts are won in the mini-games, and who has them all may claim the quest's prize, as
/// long as there are any.

#include "core/Latest.h"
#include "core/Panel.h"
#include "core/widgets/CardList.h"
#include "engine/scene/Singletons.h"
#include "engine/world/Animator.h"
#include "server/records/Rewards.h"
#include "session/Shared.h"

namespace harvale {

class SeasonalEventPanel : public SingletonMono<SeasonalEventPanel, Panel> {
    HARVALE_COMPONENT(SeasonalEventPanel)
public:
    /// Reads the quests anew, for the lobby's cards and for the games that tell of won parts. None when they can't be
    /// had.
    Task<Shared<SeasonalEventQuest>> LoadSeasonalEventsData();
    /// Opens the panel with that quest; nothing when there is none.
    void SetSelectedQuest(int questId);
    /// By its number in a quest: 1 is fishing, 2 whack-a-mole, 3 seed drop.
    static void OpenMiniGame(int miniGameId);

protected:
    void OnStart() override;
    RegisteredPanel Registration() override;
    void OnOpened() override;
    void OnClosed() override;

private:
    void SwitchPanel(bool isClaimPanel);
    void LoadSeasonalEventQuestUi();
    void InitClaimPanelData();
    void InitTotalClaimedPanelData();
    Task<> OnClickClaim();

    Needed<Text> eventTitleTxt;
    Needed<GameObject> reardsPanel;  // the games with their parts
    Needed<CardList> eventQuestCardHolder;
    Needed<Panel> infoPanel;
    Needed<Text> infoTxt;
    Needed<Button> infoBtn;

    Needed<GameObject> claimPanel;
    Needed<Image> claimImage;
    Needed<Text> claimDesc_1, claimDesc_2;
    Needed<Button> claimBtn;
    Needed<GameObject> rewardParent;  // shown, the chest opens
    Needed<Image> claimRewardImage;

    Quest selectedQuest;
    Latest loads{*this};
};

}  // namespace harvale
