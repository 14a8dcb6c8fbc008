#include "hud/tours/TourScreen.h"

#include "engine/base/Clock.h"
#include "engine/scene/SceneFile.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(TourScreen, Component, points, isOneSpot, hasHand, isDark, letsTouch, remindsOfTap, fadeSpeed,
                         secondsForEachLetter, words, steps, tapToContinue)

void TourScreen::OnEnable() {
    tour = object().GetComponentInParent<Tour>();
    elements.Set(PointedElements::At(points));
    tour->Light().SetDark(isDark);
    GetComponent<CanvasGroup>()->alpha = 0;
    if (words) words->Type(words->GetComponent<Text>()->text(), secondsForEachLetter);
    if (steps) ShowSteps();
    OnFrame();
}

void TourScreen::OnFrame() {
    CanvasGroup& group = *GetComponent<CanvasGroup>();
    group.alpha = std::min(1.0F, group.alpha + fadeSpeed * Clock::Get().FrameSeconds());
    ShowTapToContinue();
    Spotlight::Goals goals{.bright = elements.Find(), .isOneSpot = isOneSpot, .isOnlyShown = !letsTouch};
    if (hasHand && !goals.bright.empty()) goals.hand = goals.bright.front();
    tour->Light().ShowOn(std::move(goals));
}

/// Shows a disc for each screen of the tour, but none if there is only one.
void TourScreen::ShowSteps() {
    const int count = tour->ScreenCount();
    for (int i = int(steps->object().ChildCount()); i < count && count > 1; ++i) {
        SceneFile::Make("controls/StepDisc", steps->object());
    }
    steps->Show(tour->CurrentScreen());
}

/// Shows the reminder only on screens that are a button themselves: there a tap anywhere leads on.
void TourScreen::ShowTapToContinue() {
    const Ref<Button> own = GetComponent<Button>();
    if (tapToContinue) tapToContinue->SetActive(remindsOfTap && own && own->isInteractable());
}

}  // namespace harvale
