#pragma once
/// Moves an element by an offset that code sets: a list that makes room, a hint that bounces, a text that flashes up.
///
///     {"MoveBy": {"way": "Glide", "seconds": 0.25}}
///
///     makesRoom->target = list->rect();
///     makesRoom->offset = {0, isFilterOpen ? -100 : 100};
///     makesRoom->Play();
///
/// Runs in real time, so also while the game is paused. Not for children of a layout group, which puts them back.

#include "engine/scene/RectTransform.h"

namespace harvale {

class MoveBy : public Component {
    HARVALE_COMPONENT(MoveBy)
public:
    enum class Way {
        Glide,   ///< goes there and stays
        Bounce,  ///< there and back, again and again
        Flash,   ///< comes out of nothing on its way, and is gone at its end; needs a `CanvasGroup`
    };
    Way way = Way::Glide;
    Ref<RectTransform> target;  ///< none: the own element
    Vec2 offset{0};             ///< from where the element is when it begins

    /// A glide that is still under way arrives first, so that there and back leads home.
    void Play();
    /// A glide arrives at once, all else goes back to where it began.
    void Stop();
    bool IsPlaying() const { return isPlaying; }

protected:
    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override { Stop(); }

private:
    void ShowAt(float part);
    void MoveTo(Vec2 distance);
    void Fade(float alpha) const;

    float seconds = 0.25F;
    bool playsAtOnce = false;  // each time it is shown
    bool isPlaying = false;
    // Of the motion under way: what is set meanwhile counts for the next one.
    Ref<RectTransform> moving;
    Vec2 wholeWay{0}, moved{0};
    float time = 0;
};
HARVALE_ENUM(MoveBy::Way, Glide, Bounce, Flash)

}  // namespace harvale
