#pragma once
/// One screen of a tour: what Rose says, letter by letter, and what she talks about, which is bright with a hand on it.
///
///     "TourScreen": {"points": ["InventoryPanelUi.tabBtns[3]"]}
///
/// Points are addresses (engine/host/Address.h); the hand lies on the first one that shows.

#include "core/widgets/Steps.h"
#include "core/widgets/TypewriterText.h"
#include "hud/PointedElements.h"
#include "hud/tours/Tour.h"

namespace harvale {

class TourScreen : public Component {
    HARVALE_COMPONENT(TourScreen)
protected:
    void OnEnable() override;
    void OnFrame() override;

private:
    void ShowSteps();
    void ShowTapToContinue();

    std::vector<std::string> points;
    bool isOneSpot = false;  ///< one light for all points, with what lies between them
    bool hasHand = true;
    bool isDark = true;        ///< darkens everything but the points
    bool letsTouch = false;    ///< the points can be tapped: the player does what the screen asks for
    bool remindsOfTap = true;  ///< shows `tapToContinue` while a tap anywhere leads to the next screen
    float fadeSpeed = 12;      ///< full fades each second: faster than the previous screen fades out
    double secondsForEachLetter = 0.015;

    Ref<Tour> tour;
    Ref<TypewriterText> words;
    Ref<Steps> steps;
    Ref<GameObject> tapToContinue;
    PointedElements elements;
};

}  // namespace harvale
