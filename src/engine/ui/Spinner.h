#pragma once
/// Small signs that something is on its way.

#include "engine/ui/Graphic.h"

namespace harvale {

/// A ring that turns.
class Spinner : public Graphic {
    HARVALE_COMPONENT(Spinner)
public:
    void Paint(Painter& painter, Vec2 size) override;

protected:
    void OnFrame() override;
    Color DefaultColor() const override;
};

/// Lets the group on its object fade slowly to and fro, as the grey shapes of what still loads do.
class Pulse : public Component {
    HARVALE_COMPONENT(Pulse)
protected:
    void OnFrame() override;
};

}  // namespace harvale
