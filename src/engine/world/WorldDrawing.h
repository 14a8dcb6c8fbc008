#pragma once
/// Draws what the shown camera sees of the 3D world.

#include "engine/draw/WorldRenderer.h"

namespace harvale {

class WorldDrawing {
public:
    explicit WorldDrawing(GraphicsDevice& device) : renderer(device) {}
    /// Frees the shared models too: it must go before the graphics device, and after the world.
    ~WorldDrawing();
    WorldDrawing(const WorldDrawing&) = delete;

    /// Nothing when there is no camera.
    void Draw();
    WorldRenderer& Renderer() { return renderer; }

private:
    void Collect();

    WorldRenderer renderer;
    DrawList list;
};

}  // namespace harvale
