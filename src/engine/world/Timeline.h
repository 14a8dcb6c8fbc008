#pragma once
/// Plays one animation from beginning to end, as a cutscene or a building at work. Its calls are the signals that run
/// operations of the object on the way.

#include "engine/world/Animator.h"

namespace harvale {

class Timeline : public Animator {
    HARVALE_COMPONENT(Timeline)
public:
    bool startsItself = true;  ///< when its object is activated

    /// The animation that it plays or has played last.
    const std::string& Asset() const { return Name(); }
    void PlayAsset(std::string asset);
    void Play();
    /// Everything that it moved goes back to where it stands at the beginning.
    void Stop();
    /// Until it is stopped or, when it does not repeat itself, has ended.
    bool IsPlaying() const { return isRunning && !HasPlayedOut(); }

protected:
    void OnEnable() override;
};

}  // namespace harvale
