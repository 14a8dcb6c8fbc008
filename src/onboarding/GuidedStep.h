#pragma once
/// A part of the tutorial that explains a panel of the game, screen by screen. It begins with the player's action that
/// opens the panel, and gets all of his actions until the last screen is done:
///
///     "MillOnboarding": {"opensWith": "Opened NewGrindingManager", "screens": [{"sentence": "...", "points": [...]}]}

#include "analytics/AnalyticsDataHelper.h"
#include "engine/scene/Singletons.h"
#include "hud/PointedElements.h"
#include "onboarding/OnboardingScript.h"

namespace harvale {

class GuidedStep : public Component {
    HARVALE_COMPONENT(GuidedStep)
public:
    struct Screen {
        std::string sentence;
        std::vector<std::string> points;  ///< elements of the panel, by their addresses
        std::string endsWith;             ///< player's action that ends the screen; without one, a tap anywhere does
        bool hasHand = true;
        HARVALE_RECORD(Screen, sentence, points, endsWith, hasHand)
    };

    bool OpensWith(const std::string& action) const { return !opensWith.empty() && action == opensWith; }
    void Open() { changeScreen(0); }
    void HandleAction(const std::string& action);
    /// Shows the next screen. After the last one, closes the panel and returns to the tutorial.
    void NextScreen();
    /// Closes the panel, gives the player `givenAsset`, and returns to the tutorial.
    void Close();

    /// The screen that shows now; null before the first and after the last one.
    const Screen* Current() const;

protected:
    /// Called when a screen begins, and at the end with -1.
    virtual void OnScreen(int screen) {}
    /// The elements that the screen points at: the first two are highlighted, and the hand is on the last.
    virtual std::vector<PointedElements::Finder> PointsOf(const Screen& screen) const {
        return PointedElements::At(screen.points);
    }
    int screenIndex = -1;

private:
    void changeScreen(int next);

    std::string opensWith, storedFlag, panel;  ///< `panel` is closed at the end
    OnBoardingType stage = OnBoardingType::MILL;
    int reportedScreens = 10;  ///< number of screens that go to analytics
    std::vector<Screen> screens;
    std::string givenAsset;
    int givenAmount = 0;  ///< the player's balance of `givenAsset` at the end
    double secondsForEachLetter = 0.03;
};

/// Explains the mill, which turns corn into feed.
class MillOnboarding : public SingletonMono<MillOnboarding, GuidedStep> {
    HARVALE_COMPONENT(MillOnboarding)
};

}  // namespace harvale
