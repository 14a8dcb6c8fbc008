#pragma once
/// The display of a round at the lake: controls of rod and reel, clock, score, bait, the fish that the player has kept,
/// and the one just caught.

#include <string>

#include "core/Panel.h"
#include "core/widgets/MoveBy.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Slider.h"

namespace harvale {

class RoundDisplay : public SingletonMono<RoundDisplay> {
    HARVALE_COMPONENT(RoundDisplay)
public:
    void Begin();
    /// Shows or hides clock, score, catch and bait, but not the controls.
    void ShowFigures(bool isShown);
    void HideControls();

    void UpdateScore(int score);
    void ShowTimeLeft(float seconds);
    void ResetBaitDisplay();
    void UpdateBaitDisplay(const std::string& imageUrl, const std::string& fishName);

    void swapPanels(int state);  ///< 2 shows the reel, any other value the throw button
    void ShowPullUi(bool isUsable);
    void OnReelPressDown();
    void OnReelPressUp();
    void UpdateThrowPowerIndicator();
    void PowerSliderVisibility(bool isVisible) { powerSlider->SetActive(isVisible); }

    void ShowCaughtFishPanel(const std::string& type, int capturedFishLevel, const std::string& imageUrl);
    void HideCaughtFishPanel() { fishDisplay->Close(); }
    /// Hides the panel of the caught fish; `ShowHiddenCatch` opens it again after the pause.
    void GoBack();
    void ResetBackClickFishPanelState() { backClickFishPanelState = false; }
    void ShowHiddenCatch();

    void CaughtUpdateFishDetails();
    void ShowBonus(int bonusPoints);
    /// Call it after the player has kept a fish of this level.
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
    Needed<GameObject> bonusProgressDivideHolder, bonusProgressFillHolder;  // one child for each fish of a full row
    Needed<Text> bonusText;
    Needed<MoveBy> bonusTxtPlayer;
};

}  // namespace harvale
