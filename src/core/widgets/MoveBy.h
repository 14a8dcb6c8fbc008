#pragma once
/// Moves an element by an offset: a list that makes room, a hint that bounces, a text that flashes up.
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
        Flash,   ///< fades in and out again while it moves; needs a `CanvasGroup`
    };
    Way way = Way::Glide;
    Ref<RectTransform> target;  ///< null for the element on its own object
    Vec2 offset{0};             ///< distance from the position at the start

    /// Starts the motion. A glide that is still running jumps to its end first: going there and back then ends at the
    /// start.
    void Play();
    /// Ends the motion at once: a glide jumps to its end, the others go back to their start.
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
    bool playsAtOnce = false;  // starts each time it is shown
    bool isPlaying = false;
    // State of the running motion. Changes to `target` and `offset` only affect the next one.
    Ref<RectTransform> moving;
    Vec2 wholeWay{0}, moved{0};
    float time = 0;
};
HARVALE_ENUM(MoveBy::Way, Glide, Bounce, Flash)

}  // namespace harvale
