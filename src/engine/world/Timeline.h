#pragma once
/// Plays one animation from beginning to end, as for a cutscene or a building at work. The calls in its clips run
/// actions of the object on the way.

#include "engine/world/Animator.h"

namespace harvale {

class Timeline : public Animator {
    HARVALE_COMPONENT(Timeline)
public:
    bool startsItself = true;  ///< plays when its object is activated

    /// The animation that plays, or has played last.
    const std::string& Asset() const { return Name(); }
    void PlayAsset(std::string asset);
    void Play();
    /// Stops, and puts all parts back to where they are at the animation's beginning.
    void Stop();
    /// True while the animation runs: to its end, or until `Stop` if it loops.
    bool IsPlaying() const { return isRunning && !HasPlayedOut(); }

protected:
    void OnEnable() override;
};

}  // namespace harvale
