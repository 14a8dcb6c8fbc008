#pragma once
/// The screen after each task but the intro: the gift for it, the player's progress, and confetti.

#include "core/Panel.h"
#include "core/widgets/Steps.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class OnboardingSuccessScreen : public SingletonMono<OnboardingSuccessScreen, Panel> {
    HARVALE_COMPONENT(OnboardingSuccessScreen)
public:
    /// `level` counts the tasks from 0, without the intro. The player can go on once the server knows the level, or
    /// after 5 s.
    void UpdateSuccessScreen(int level);
    /// Shows a gift in the middle of a task. Closing the screen ends the step.
    void ShowStaticRewardPanel();

protected:
    void OnStart() override;
    void OnClosing() override;

private:
    void ShowReward(int level);
    Task<> ReportCompletedLevel(int task);

    Needed<Steps> rewardProgress;
    Needed<Text> unlockedAssetHeaderName, unlockedAssetCardName, taskMessage;
    Needed<Image> assetImage;
    Needed<Button> taskRewardPanelHolder;  ///< closes the screen
    CallId unlocking;
    bool isStaticReward = false;
};

}  // namespace harvale
