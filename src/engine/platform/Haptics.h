#pragma once
/// Lets the device vibrate. This default does nothing.

namespace harvale {

class Haptics {
public:
    virtual ~Haptics() = default;
    virtual void Vibrate() {}
    virtual void LightImpact() {}
};

}  // namespace harvale
