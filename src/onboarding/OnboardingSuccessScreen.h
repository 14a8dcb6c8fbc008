#pragma once
/// After each task: what the player has won with it, how far he is, and falling paper.

#include "core/Panel.h"
#include "core/widgets/Steps.h"
#include "engine/scene/Singletons.h"
#include "server/records/Names.h"

namespace harvale {

class OnboardingSuccessScreen : public SingletonMono<OnboardingSuccessScreen, Panel> {
    HARVALE_COMPONENT(OnboardingSuccessScreen)
public:
    /// `level` counts from 0, the player's own tasks only. The player goes on once the server knows it, or after a
    /// while.
    void UpdateSuccessScreen(int level);
    /// A gift in the middle of a task; closing it ends the step.
    void ShowStaticRewardPanel();

protected:
    void OnStart() override;
    void OnClosed() override;

private:
    void ShowReward(int level);
    Task<> TellLevel(int task);

    Needed<Steps> rewardProgress;
    Needed<Text> unlockedAssetHeaderName, unlockedAssetCardName, taskMessage;
    Needed<Image> assetImage;
    Needed<Button> taskRewardPanelHolder;  ///< leads on
    CallId unlocking;
    bool isStaticReward = false;
};

}  // namespace harvale
