#pragma once
/// Leads the player's eye and hand in tutorials and tours: what he is asked for is bright and can be tapped, all else
/// is dark and deaf, and a hand bobs on it. A new goal is lit once it has come to rest; then light and hand follow it
/// when the camera glides or the window changes. Light comes and goes softly; taps count by what is asked for now.
///
///     spotlight->ShowOn({{card, field}, button});    // two bright places, the hand on a third thing inside one

#include <vector>

#include "engine/ui/Button.h"
#include "hud/GoalMark.h"

namespace harvale {

/// The smallest rectangle with all of them; there is at least one.
Rect Around(const std::vector<Rect>& places);

class Spotlight : public Component {
    HARVALE_COMPONENT(Spotlight)
public:
    using ListedAs = Spotlight;

    struct Goals {
        std::vector<Ref<GameObject>> bright;  ///< the first two count
        bool isOneSpot = false;               ///< all of them count, with what lies between them
        Ref<GameObject> hand;                 ///< none: no hand
        bool isHandBeside = false;            ///< not on it, but at its right
        bool isOnlyShown = false;             ///< a tap there meets the glass
    };
    /// From this frame on. Without anything bright all is dark.
    void ShowOn(Goals next);
    /// Lets the player see all of the farm. It stays deaf.
    void SetDark(bool isDark) { wantedAlpha = isDark ? 1.0F : 0.0F; }

    /// A tap on this object of the farm counts. While a spotlight is on, only what is bright and more than shown
    /// answers: other things may lie in the light, too.
    static bool LetsTouch(const GameObject& object);
    /// Something is about to be lit, but still dark.
    static bool IsAnyComing();

    /// Lies over what is only shown.
    Button& Glass() const { return *glass; }

protected:
    /// What it has lit before may move in again.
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
    static Rect AroundAll(const std::vector<Lit>& lit);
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
    Needed<RectTransform> gap, secondGap, cover;  ///< each below the one before
    Needed<CanvasGroup> dusk, secondDusk;         // what is still or already dark in each gap
    Needed<Image> ring;                           // around something on the farm
    Needed<GoalMark> goalMark;
    Needed<Button> glass;
    float margin = 12;  // kept bright around a goal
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
