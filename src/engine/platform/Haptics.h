#pragma once
/// Lets the player feel something. This one lies still.

namespace harvale {

class Haptics {
public:
    virtual ~Haptics() = default;
    virtual void Vibrate() {}
    virtual void LightImpact() {}
};

}  // namespace harvale
