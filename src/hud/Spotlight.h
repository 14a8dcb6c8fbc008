#pragma once
/// Shows the player what a tutorial or tour asks for: its goals are bright and can be tapped, all else is dark and
/// takes no taps, and a hand points at a goal. New goals are lit once they stand still; then light and hand follow them
/// when the camera moves or the window changes. Lights fade in and out, but taps always follow the present goals.
///
///     spotlight->ShowOn({.bright = {card, field}, .hand = button});    // two bright places, the hand inside one

#include <vector>

#include "engine/ui/Button.h"
#include "hud/GoalMark.h"

namespace harvale {

/// The smallest rectangle around all `places`, of which there must be at least one.
Rect Around(const std::vector<Rect>& places);

class Spotlight : public Component {
    HARVALE_COMPONENT(Spotlight)
public:
    using ListedAs = Spotlight;

    struct Goals {
        std::vector<Ref<GameObject>> bright;  ///< only the first two are lit, unless `isOneSpot`
        bool isOneSpot = false;               ///< one light for all of `bright`, with what lies between
        Ref<GameObject> hand;                 ///< what the hand points at; null for no hand
        bool isHandBeside = false;            ///< the hand is at the right of its goal, not on it
        bool isOnlyShown = false;             ///< the goals take no taps: `Glass()` covers them
    };
    /// Sets the goals from this frame on. If none is bright, everything is dark.
    void ShowOn(Goals next);
    /// False makes everything bright. Still only the goals take taps.
    void SetDark(bool isDark) { wantedAlpha = isDark ? 1.0F : 0.0F; }

    /// True if this object on the farm takes taps. While a spotlight is on, only its goals do, and none if they are
    /// `isOnlyShown`: a light may also fall on other objects.
    static bool LetsTouch(const GameObject& object);
    /// True while a spotlight has no goals yet, or waits until new ones stand still.
    static bool IsAnyComing();

    /// The button that covers goals with `isOnlyShown` and takes their taps.
    Button& Glass() const { return *glass; }

protected:
    /// Removes the old lights, as their goals may slide in again.
    void OnEnable() override;
    void OnLateFrame() override;

private:
    struct Lit {
        Ref<GameObject> goal;
        Rect place;
        bool isOnFarm = false;
        Rect placeOfGoal;
        bool operator==(const Lit&) const = default;
    };
    struct Light {
        Lit lit;
        float brightness = 0;
        bool isGoingOut = false;
    };
    static Rect BoundingRect(const std::vector<Lit>& lit);
    std::vector<Lit> FindLit() const;
    void AwaitRest();
    bool HasComeToRest(const std::vector<Lit>& lit);
    void Fade(const std::vector<Lit>& lit);
    void OpenGaps();
    bool Follow(Lit& lit) const;
    void ShowDusk(CanvasGroup& veil, size_t i, const Rect& parent) const;
    void MarkOnFarm(const std::vector<Lit>& lit);
    Lit WithMargin(const Lit& lit) const;
    static float CornerOf(const Lit& lit);

    Needed<CanvasGroup> shade;
    Needed<RectTransform> gap, secondGap, cover;  ///< each is a child of the one before
    Needed<CanvasGroup> dusk, secondDusk;         // darken a gap while its light fades in or out
    Needed<Image> ring;                           // around a goal on the farm
    Needed<GoalMark> goalMark;
    Needed<Button> glass;
    float margin = 12;  // bright distance around a goal
    float fadeSpeed = 4;
    float wantedAlpha = 1;
    Goals goals;

    double litSince = 0;
    int stillFrames = 0;
    bool hasRested = false;
    std::vector<Lit> litBefore;
    std::vector<Light> lights;  // one for each gap that is open, the brightest first
};

}  // namespace harvale
