#include "minigames/fishing/RoundDisplay.h"

#include "core/HV_Core.h"
#include "core/ImageLoadHelper.h"
#include "engine/input/Input.h"
#include "minigames/fishing/FishAiManager.h"
#include "minigames/fishing/FishingPointManager.h"
#include "minigames/fishing/HookThrow.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(
    RoundDisplay, Component,
    (OnReelPressDown, OnReelPressUp, GoBack, ResetBackClickFishPanelState, PowerSliderVisibility, swapPanels),
    scoreDetailsHolder, baitDetailsHolder, beforeThrow, afterThrow, scoreText, timerTxt, timeLimitTxt, timeFill,
    powerSlider, pullHint, throwPower, powerIndicator, reelPullBtn, baitLabelText, baitImageHolder, defaultBaitSprite,
    fishDisplay, fishImage, fishType, FishPoint, useBaitBtn, carryBtn, caughtFishDetailsHolder, bonusFishDetailsHolder,
    caughedLargeFishCountTxt, caughedMedFishCountTxt, caughedSmallFishCountTxt, sFishMark1, sFishMark2, sFishMark3,
    mFishMark1, mFishMark2, bFishMark1, fishBonusCountTxt, bonusFishTypeTxt, bonusHintTxt, bonusFishImg,
    bonusFishEmptySprite, bonusFishLargeSprite, bonusFishMedSprite, bonusFishSmallSprite, bonusProgressDivideHolder,
    bonusProgressFillHolder, bonusText, bonusTxtPlayer)

namespace {

constexpr const char* defaultBonusHint = "* Catch {} same type of fishes in a row to get bonus points";
constexpr const char* bonusHintFormat = "* Catch {} more {} fish{} in a row to get {} bonus points";
constexpr const char* bonusAchieved = "Woohoo! You have got {} bonus points.";

/// Shows `count` copies of the first child.
void MakeSteps(GameObject& holder, int count) {
    while (int(holder.ChildCount()) < count) GameObject::Clone(*holder.Child(0), holder);
    for (size_t i = 0; i < holder.ChildCount(); ++i) holder.Child(i)->SetActive(int(i) < count);
}

}  // namespace

void RoundDisplay::OnStart() {
    useBaitBtn->onClick.Add([] { Round().UseBait(); });
    carryBtn->onClick.Add([] { Round().Carry(); });
}

void RoundDisplay::OnFrame() {
    if (HookThrow::instance()->isHookThrown && Input::Get().IsKeyPressed("S")) swapPanels(2);
}

void RoundDisplay::Begin() {
    ShowFigures(true);
    swapPanels(1);
    ShowPullUi(true);
    UpdateScore(Round().totalPoints);
    ShowTimeLeft(Round().GetGameTimeLimit());
    timeLimitTxt->SetText("of " + ClockText(Round().GetGameTimeLimit()));
    for (const Ref<GameObject>& mark : {sFishMark1, sFishMark2, sFishMark3, mFishMark1, mFishMark2, bFishMark1}) {
        mark->SetActive(false);
    }
    InitCaughtFishDetails();
}

void RoundDisplay::ShowFigures(bool isShown) {
    scoreDetailsHolder->SetActive(isShown);
    baitDetailsHolder->SetActive(isShown && !Round().rules.isSpeed);
    for (const Ref<GameObject>& holder : {caughtFishDetailsHolder, bonusFishDetailsHolder}) {
        holder->SetActive(isShown && Round().rules.config.bonusFactor != 0);
    }
}

void RoundDisplay::HideControls() {
    beforeThrow->SetActive(false);
    afterThrow->SetActive(false);
}

// --- Score, clock and bait -------------------------------------------------------------------------------------------

void RoundDisplay::UpdateScore(int score) {
    const std::string before = scoreText->text();
    scoreText->SetText(Round().rules.isTargetScore ? fmt::format("{}/{}", score, Round().targetPoints)
                                                   : std::to_string(score));
    if (scoreText->text() != before && scoreText->IsObjectActive()) {
        RestartRoutine(scoreJump, HV_Core::RequestWobble(scoreText->object(), 1));
    }
}

void RoundDisplay::ShowTimeLeft(float seconds) {
    timerTxt->SetText(ClockText(seconds));
    const float limit = Round().GetGameTimeLimit();
    timeFill->SetFillAmount(limit > 0 ? seconds / limit : 0);
}

void RoundDisplay::ResetBaitDisplay() {
    ImageLoadHelper::LoadImage(defaultBaitSprite, baitImageHolder);
    baitLabelText->SetText("None");
}

void RoundDisplay::UpdateBaitDisplay(const std::string& imageUrl, const std::string& fishName) {
    ImageLoadHelper::LoadImage(imageUrl, baitImageHolder, 0, true);
    baitLabelText->SetText(fishName);
}

// --- Rod and reel ----------------------------------------------------------------------------------------------------

void RoundDisplay::swapPanels(int state) {
    const bool isOut = state == 2;
    beforeThrow->SetActive(!isOut);
    afterThrow->SetActive(isOut);
}

void RoundDisplay::ShowPullUi(bool isUsable) {
    reelPullBtn->SetInteractable(isUsable);
    pullHint->SetActive(isUsable);
}

void RoundDisplay::OnReelPressDown() {
    if (reelPullBtn->isInteractable()) HookThrow::instance()->OnHookPull();
}

void RoundDisplay::OnReelPressUp() {
    if (reelPullBtn->isInteractable()) HookThrow::instance()->OnHookPullStop();
}

void RoundDisplay::UpdateThrowPowerIndicator() {
    powerIndicator->SetFillAmount(throwPower->Value());
}

// --- The catch -------------------------------------------------------------------------------------------------------

void RoundDisplay::ShowCaughtFishPanel(const std::string& type, int capturedFishLevel, const std::string& imageUrl) {
    fishType->SetText(type);
    FishPoint->SetText(fmt::format("{} Points", FishAiManager::instance()->GetFishPoints(capturedFishLevel)));
    ImageLoadHelper::LoadImage(imageUrl, fishImage, 0, true);
    useBaitBtn->object().SetActive(capturedFishLevel == 1 || capturedFishLevel == 2);
    if (Round().timeRemaining > 0) fishDisplay->Open();
}

void RoundDisplay::GoBack() {
    if (!fishDisplay->isOpened) return;
    fishDisplay->Close();
    backClickFishPanelState = true;
}

void RoundDisplay::ShowHiddenCatch() {
    if (backClickFishPanelState) fishDisplay->Open();
}

void RoundDisplay::ShowBonus(int bonusPoints) {
    bonusText->SetText(fmt::format("+{} Bonus", bonusPoints));
    bonusTxtPlayer->Play();
}

/// Marks the new fish. There are marks for the first 3 small, 2 medium and 1 big one.
void RoundDisplay::ShowFishMarks(int level) {
    const std::vector<Ref<GameObject>> marks[] = {
        {}, {sFishMark1, sFishMark2, sFishMark3}, {mFishMark1, mFishMark2}, {bFishMark1}};
    const int counts[] = {0, Round().level_1, Round().level_2, Round().level_3};
    if (level < 1 || level > FishingPointManager::MAX_REEL_LEVEL) return;
    const size_t place = size_t(counts[level]) - 1;
    if (place < marks[level].size()) marks[level][place]->SetActive(true);
}

// --- Equal fish in a row ---------------------------------------------------------------------------------------------

void RoundDisplay::InitCaughtFishDetails() {
    const int length = Round().rules.config.bonusFactor;
    if (length != 0) {
        MakeSteps(*bonusProgressDivideHolder, length);
        MakeSteps(*bonusProgressFillHolder, length);
        bonusHintTxt->SetText(fmt::format(defaultBonusHint, length));
    }
    CaughtUpdateFishDetails();
}

void RoundDisplay::CaughtUpdateFishDetails() {
    const FishingPointManager& round = Round();
    caughedLargeFishCountTxt->SetText(fmt::format("x{}", round.level_3));
    caughedMedFishCountTxt->SetText(fmt::format("x{}", round.level_2));
    caughedSmallFishCountTxt->SetText(fmt::format("x{}", round.level_1));
    if (round.rules.config.bonusFactor != 0) ShowEqualFish(round.caughtSameFishLevelCount);
}

void RoundDisplay::ShowEqualFish(int count) {
    const FishingConfig& config = Round().rules.config;
    const struct {
        const char* name;
        int bonus;
        const std::string& sprite;
    } kinds[] = {{"", 0, bonusFishEmptySprite},
                 {"small", config.bonusSmall, bonusFishSmallSprite},
                 {"medium", config.bonusMed, bonusFishMedSprite},
                 {"large", config.bonusLarge, bonusFishLargeSprite}};
    const int level = Round().previousCaughtFishLevel;
    const auto& kind = kinds[count > 0 && level >= 1 && level <= 3 ? level : 0];
    for (size_t i = 0; i < bonusProgressFillHolder->ChildCount(); ++i) {
        bonusProgressFillHolder->Child(i)->GetComponent<Image>()->SetEnabled(int(i) < count);
    }
    bonusFishTypeTxt->SetText(count > 0 ? kind.name : "? ?");
    fishBonusCountTxt->SetText(fmt::format("x{}", count));
    bonusFishImg->SetAddress(kind.sprite);
    const int missing = config.bonusFactor - count;
    if (count == 0) return bonusHintTxt->SetText(fmt::format(defaultBonusHint, config.bonusFactor));
    if (missing == 0) {
        bonusHintTxt->SetText(fmt::format(bonusAchieved, kind.bonus));
        return RestartRoutine(bonusReset, ResetBonusLevel());
    }
    bonusHintTxt->SetText(fmt::format(bonusHintFormat, missing, kind.name, missing >= 2 ? "es" : "", kind.bonus));
}

/// Clears the display of a full row after 1 s. The count is reset at once: the next fish begins a new row.
Routine RoundDisplay::ResetBonusLevel() {
    Round().caughtSameFishLevelCount = 0;
    co_await Seconds(1);
    CaughtUpdateFishDetails();
}

}  // namespace harvale
