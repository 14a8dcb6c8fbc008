#pragma once
/// Opens a mystery box: hides the panels, opens the chest on a dark stage, and shows the reward on a card.
///
///     BoxOpeningPanel::instance()->AssignDataRewardCard(reward, box.level);

#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"
#include "engine/world/Animator.h"
#include "server/records/Rewards.h"

namespace harvale {

class BoxOpeningPanel : public SingletonMono<BoxOpeningPanel> {
    HARVALE_COMPONENT(BoxOpeningPanel)
public:
    void AssignDataRewardCard(const MysteryboxReward& reward, int level);
    /// Shows the card. Called when the chest's lid opens.
    Routine OpenCard();

protected:
    void OnStart() override;

private:
    Routine OpenStage(int level);
    Routine CloseCard();

    Needed<GameObject> holder;
    Needed<GameObject> dark;  // covers the change from the panels to the chest, and back
    Needed<GameObject> flash, cardPanel;
    Needed<Animator> cardObj;
    Needed<Text> rewardTitleText, rewardNameText, rewardTypeText;
    Needed<Image> rewardImage;
    Needed<Button> closeBtn;
    std::vector<Ref<GameObject>> disableObjects;  ///< holders of panels, hidden while a box opens
    Ref<GameObject> stage;                        // the chest with its own camera, far from the farm
};

}  // namespace harvale
