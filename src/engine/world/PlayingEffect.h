#pragma once
/// An effect that plays and then ends, as particles do. Its component derives from this too, so that others can wait for
/// the end.

namespace harvale {

class PlayingEffect {
public:
    virtual ~PlayingEffect() = default;
    virtual bool IsAlive() const = 0;
};

}  // namespace harvale
