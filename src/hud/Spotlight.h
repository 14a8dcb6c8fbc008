#pragma once
/// Leads the player's eye and hand in tutorials and tours: what he is asked for is bright and can be tapped, all else
/// is dark and deaf, and a hand bobs on it. It follows its goals when the camera glides or the window changes.
///
///     spotlight->ShowOn({{card, field}, button});    // two bright places, the hand on a third thing inside one

#include <vector>

#include "engine/ui/Controls.h"
#include "hud/GoalMark.h"

namespace harvale {

class Spotlight : public Component {
    HARVALE_COMPONENT(Spotlight)
public:
    struct Goals {
        std::vector<Ref<GameObject>> bright;  ///< the first two count
        bool isOneSpot = false;               ///< all of them count, with what lies between them
        Ref<GameObject> hand;                 ///< none: no hand
        bool isOnlyShown = false;             ///< a tap there meets the glass
    };
    /// From this frame on. Without anything bright all is dark.
    void ShowOn(Goals next) { goals = std::move(next); }
    /// Lets the player see all of the farm. It stays deaf.
    void SetDark(bool isDark) { wantedAlpha = isDark ? 1.0F : 0.0F; }

    /// Lies over what is only shown.
    Button& Glass() const { return *glass; }

protected:
    void OnLateFrame() override;

private:
    void OpenGaps(const std::vector<Rect>& places);

    Needed<CanvasGroup> shade;
    Needed<RectTransform> gap, secondGap, cover;  ///< each below the one before
    Needed<GoalMark> goalMark;
    Needed<Button> glass;
    float margin = 12;  // kept bright around a goal
    float fadeSpeed = 4;
    float wantedAlpha = 1;
    Goals goals;
};

}  // namespace harvale
