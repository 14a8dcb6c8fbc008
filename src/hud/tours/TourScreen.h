#pragma once
/// One screen of a tour: what Rose says, letter by letter, and what she talks about, which is bright with a hand on it.
///
///     "TourScreen": {"points": ["InventoryPanelUi.tabBtns[3]"]}
///
/// Points are addresses (engine/host/Address.h); the hand lies on the first one that shows.

#include "core/widgets/Steps.h"
#include "core/widgets/TypedText.h"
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
    bool isOneSpot = false;  ///< with what lies between them
    bool hasHand = true;
    bool isDark = true;        ///< all but the points
    bool letsTouch = false;    ///< what is bright can be tapped: the player does what the screen asks for
    bool remindsOfTap = true;  ///< says so once a tap goes on
    float fadeSpeed = 12;      ///< parts each second; quicker than the last screen goes
    double secondsForEachLetter = 0.015;

    Ref<Tour> tour;
    Ref<TypedText> words;
    Ref<Steps> steps;
    Ref<GameObject> tapToContinue;
    PointedElements elements;
};

}  // namespace harvale
