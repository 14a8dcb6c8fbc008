#pragma once
/// Opens a mystery box: the panels step aside, the chest stands alone in the dark, and what was won comes out of it on
/// a card.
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
    /// The lid is open.
    Routine OpenCard();

protected:
    void OnStart() override;

private:
    Routine OpenStage(int level);
    Routine CloseCard();

    Needed<GameObject> holder;
    Needed<GameObject> dark;  // fades in before one scene takes the place of the other
    Needed<GameObject> flash, cardPanel;
    Needed<Animator> cardObj;
    Needed<Text> rewardTitleText, rewardNameText, rewardTypeText;
    Needed<Image> rewardImage;
    Needed<Button> closeBtn;
    std::vector<Ref<GameObject>> disableObjects;  ///< holders of panels, hidden while a box opens
    Ref<GameObject> stage;                        // with the chest and its own camera, far from the farm
};

}  // namespace harvale
