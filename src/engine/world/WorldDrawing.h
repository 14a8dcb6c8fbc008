#pragma once
/// Draws what the shown camera sees of the 3D world.

#include "engine/draw/WorldRenderer.h"
#include "engine/world/ParticlePictures.h"

namespace harvale {

class CameraView;

class WorldDrawing {
public:
    explicit WorldDrawing(GraphicsDevice& device);
    /// Also frees the shared models. Destroy it before the graphics device, and after the world.
    ~WorldDrawing();
    WorldDrawing(const WorldDrawing&) = delete;

    /// Draws what the window shows of the world; nothing when there is no camera.
    void Draw();
    /// A picture of what `camera` sees now, with the sky. None while no `WorldDrawing` exists.
    static std::optional<Bitmap> PictureOf(const CameraView& camera, int width, int height);
    WorldRenderer& Renderer() { return renderer; }
    /// The object that draws the window; null while there is none.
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
