#pragma once
/// What a round at the lake shows: the controls of rod and reel, clock and score, the bait, the fish carried in, and
/// the one that has just been caught.

#include <string>

#include "core/Panel.h"
#include "core/widgets/MoveBy.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Slider.h"

namespace harvale {

class RoundDisplay : public SingletonMono<RoundDisplay> {
    HARVALE_COMPONENT(RoundDisplay)
public:
    /// For a round that is about to begin.
    void Begin();
    /// Clock, score, catch and bait; not the controls.
    void ShowFigures(bool isShown);
    void HideControls();

    void UpdateScore(int score);
    void ShowTimeLeft(float seconds);
    void ResetBaitDisplay();
    void UpdateBaitDisplay(const std::string& imageUrl, const std::string& fishName);

    void swapPanels(int state);  ///< 2: the hook is out
    void ShowPullUi(bool isUsable);
    void OnReelPressDown();
    void OnReelPressUp();
    void UpdateThrowPowerIndicator();
    void PowerSliderVisibility(bool isVisible) { powerSlider->SetActive(isVisible); }

    void ShowCaughtFishPanel(const std::string& type, int capturedFishLevel, const std::string& imageUrl);
    void HideCaughtFishPanel() { fishDisplay->Close(); }
    /// A way back hides the catch; it shows again when the player goes on.
    void GoBack();
    void ResetBackClickFishPanelState() { backClickFishPanelState = false; }
    void ShowHiddenCatch();

    void CaughtUpdateFishDetails();
    void ShowBonus(int bonusPoints);
    /// One more of that size was carried in.
    void ShowFishMarks(int level);

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    void InitCaughtFishDetails();
    void ShowEqualFish(int count);
    Routine ResetBonusLevel();

    bool backClickFishPanelState = false;
    RoutineId bonusReset, scoreJump;

    Needed<GameObject> scoreDetailsHolder, baitDetailsHolder, beforeThrow, afterThrow;
    Needed<Text> scoreText, timerTxt, timeLimitTxt;
    Needed<Image> timeFill;

    Needed<GameObject> powerSlider, pullHint;
    Needed<Slider> throwPower;
    Needed<Image> powerIndicator;
    Needed<Button> reelPullBtn;

    Needed<Text> baitLabelText;
    Needed<Image> baitImageHolder;
    std::string defaultBaitSprite;

    Needed<Panel> fishDisplay;
    Needed<Image> fishImage;
    Needed<Text> fishType, FishPoint;
    Needed<Button> useBaitBtn, carryBtn;

    Needed<GameObject> caughtFishDetailsHolder, bonusFishDetailsHolder;
    Needed<Text> caughedLargeFishCountTxt, caughedMedFishCountTxt, caughedSmallFishCountTxt;
    Needed<GameObject> sFishMark1, sFishMark2, sFishMark3, mFishMark1, mFishMark2, bFishMark1;
    Needed<Text> fishBonusCountTxt, bonusFishTypeTxt, bonusHintTxt;
    Needed<Image> bonusFishImg;
    std::string bonusFishEmptySprite, bonusFishLargeSprite, bonusFishMedSprite, bonusFishSmallSprite;
    Needed<GameObject> bonusProgressDivideHolder, bonusProgressFillHolder;  // a child for each fish of the row
    Needed<Text> bonusText;
    Needed<MoveBy> bonusTxtPlayer;
};

}  // namespace harvale
