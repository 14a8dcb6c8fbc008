#pragma once
/// A new scene fades in over the last picture of the old one. While that still covers it, the first pictures and values
/// of the new scene come. Cuts within a scene ask for the fade one frame before they are made.

#include "engine/draw/GraphicsDevice.h"

namespace harvale {

class SceneFade {
public:
    SceneFade();
    /// What this frame shows will be gone in the next one.
    static void BeforeCut();
    static bool IsCutNext();

    /// The player still sees the scene before this one, and taps what was there.
    bool ShowsOldScene() const { return isOn && isOtherScene; }

    /// Keeps what was just drawn, and shows it from the next frame on.
    void Keep(GraphicsDevice& device);
    /// Over all that is drawn; nothing unless a scene has just changed.
    void Draw(GraphicsDevice& device);
    void End();

private:
    ShaderProgram shader;
    GLint opacityPlace;
    RenderTarget last;
    float seconds = 0;  // since the change
    int frames = 0;
    bool isOn = false, isOtherScene = false;
};

}  // namespace harvale
