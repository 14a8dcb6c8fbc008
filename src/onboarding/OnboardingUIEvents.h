#pragma once
/// Rose's speech and picture, and "tap to continue". Every step of the tutorial ends through `NextInteraction`.

#include "core/widgets/Steps.h"
#include "core/widgets/TypewriterText.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "hud/Spotlight.h"

namespace harvale {

class OnboardingUIEvents : public SingletonMono<OnboardingUIEvents> {
    HARVALE_COMPONENT(OnboardingUIEvents)
public:
    /// While the disclaimer shows, no tap and no other action ends a step.
    bool isDisclaimerShowing = false;

    /// Ends the current step. Does nothing while the disclaimer shows.
    void NextInteraction();

    /// Shows the sentence letter by letter.
    void ChangeDialogue(const std::string& sentence, double secondsForEachLetter = 0.03);
    void DisableDialogueScreen() { dialogueScreen->SetActive(false); }
    bool IsSentenceAnimationCompleted() const { return dialogueText->isSentenceAnimationCompleted; }
    /// `characterReaction`: "Wave", "Smile", "Point", "Think" or "Joy". It begins with "C" for the player's own farmer.
    /// `isInGameAvatar`: the speaker moves further into the corner, because the player has something to do.
    void SetUIAvatar(bool isInGameAvatar, const std::string& characterReaction);
    /// Moves the speech aside, and hides the speaker, when they would cover highlighted elements of the interface or
    /// the hand on them. Otherwise the speech stays at the lower edge.
    void KeepClearOf(const Spotlight::Goals& goals);
    /// Shows which task is running, counted from 0 without the intro.
    void ShowTask(int task) { steps->Show(task); }

    /// Sets whether a tap anywhere leads on, once the sentence has been typed.
    void ToggleTapToContinue(bool status);

    /// The text "tap to continue"; null until it has faded in.
    Ref<GameObject> TapHint() const;

    /// Shows for some seconds that this farm is only for practice.
    void ShowDisclaimer() { StartRoutine(FadeDisclaimer()); }

    /// Raised by a tap anywhere, while `ToggleTapToContinue` allows it.
    Event<> onTapToContinue;

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    Routine FadeDisclaimer();
    Routine SlideAvatar(Vec2 place);
    void MoveSpeech(const std::optional<Rect>& goal);
    void FadeAvatar(const std::optional<Rect>& goal);

    Needed<GameObject> dialogueScreen;
    Needed<RectTransform> roseDisplayRect;
    Needed<TypewriterText> dialogueText;
    Needed<Steps> steps;
    Needed<Image> uiAvatar;
    Needed<Button> tapToContinue;
    Needed<CanvasGroup> tapToContinueTextCanvas;
    Needed<CanvasGroup> disclaimerObjectCanvas, disclaimerBlackScreenCanvas;
    float loweredHeight = 24;                               // height of the speech above the lower edge
    Vec2 standingPlace{-140, -340}, sunkPlace{-260, -360};  // places of Rose's picture; the speech stays beside it
    RoutineId sliding;
    double secondsOfDisclaimer = 5;
    float fadeSpeed = 0.6F;  // change of alpha per second
    bool needTapToContinueText = false;
    double typedSince = 0;
    float widthBefore = 0;  // width of the highlighted elements in the last frame
};

}  // namespace harvale
