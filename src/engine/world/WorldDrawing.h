#pragma once
/// Draws what the shown camera sees of the 3D world.

#include "engine/draw/WorldRenderer.h"
#include "engine/world/ParticlePictures.h"

namespace harvale {

class CameraView;

class WorldDrawing {
public:
    explicit WorldDrawing(GraphicsDevice& device);
    /// Frees the shared models too: it must go before the graphics device, and after the world.
    ~WorldDrawing();
    WorldDrawing(const WorldDrawing&) = delete;

    /// Nothing when there is no camera.
    void Draw();
    /// What any camera sees now, with the world's sky. None while nobody draws.
    static std::optional<Bitmap> PictureOf(const CameraView& camera, int width, int height);
    WorldRenderer& Renderer() { return renderer; }
    /// The one that draws the window; null while nobody draws.
    static WorldDrawing* Running() { return running; }

private:
    void Collect();

    static inline WorldDrawing* running = nullptr;
    GraphicsDevice& device;
    WorldRenderer renderer;
    ParticlePictures particleFaces;
    DrawList list;
    const WorldLight morning;
};

}  // namespace harvale
