#pragma once
/// A walk through a real panel of the game in the middle of the tutorial, screen by screen. It begins with the deed
/// that opens the panel, and hears of every deed until its last screen is done:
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
        std::string endsWith;             ///< a deed; without one it ends with a tap anywhere
        bool hasHand = true;
        HARVALE_RECORD(Screen, sentence, points, endsWith, hasHand)
    };

    bool OpensWith(const std::string& deed) const { return !opensWith.empty() && deed == opensWith; }
    void Open() { changeScreen(0); }
    void TakeDeed(const std::string& deed);
    /// Behind the last screen the walk ends.
    void NextScreen();
    /// Hands back to the tutorial, with what the walk has brought.
    void Close();

    /// Null before and after.
    const Screen* Current() const;

protected:
    /// -1 after the end.
    virtual void OnScreen(int screen) {}
    /// What the screen points at: the first two are bright, the hand is on the last.
    virtual std::vector<PointedElements::Finder> PointsOf(const Screen& screen) const {
        return PointedElements::At(screen.points);
    }
    int screenIndex = -1;

private:
    void changeScreen(int next);

    std::string opensWith, storedFlag, panel;  ///< the panel closes with the walk
    OnBoardingType stage = OnBoardingType::MILL;
    int reportedScreens = 10;  ///< analytics hears of so many
    std::vector<Screen> screens;
    std::string givenAsset;
    int givenAmount = 0;  ///< that the player has of it afterwards
    double secondsForEachLetter = 0.03;
};

/// Corn becomes feed.
class MillOnboarding : public SingletonMono<MillOnboarding, GuidedStep> {
    HARVALE_COMPONENT(MillOnboarding)
};

}  // namespace harvale
