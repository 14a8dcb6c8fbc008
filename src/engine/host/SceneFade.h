#pragma once
/// Fades from the last picture of the old scene to the new scene. While the old picture still covers everything, the
/// new scene gets its first pictures and values. For a cut within a scene, such as to another camera, call `BeforeCut`
/// one frame earlier.

#include "engine/draw/GraphicsDevice.h"

namespace harvale {

class SceneFade {
public:
    SceneFade();
    /// Announces a cut: the next frame shows something else.
    static void BeforeCut();
    static bool IsCutNext();

    /// True while the player still sees the old scene: presses are ignored then.
    bool ShowsOldScene() const { return isOn && isOtherScene; }

    /// Copies the picture that was just drawn, to show it over the next frames and fade it out.
    void Keep(GraphicsDevice& device);
    /// Draws the old picture over everything else while the fade lasts.
    void Draw(GraphicsDevice& device);
    void End();

private:
    ShaderProgram shader;
    GLint opacityLocation;
    RenderTarget last;
    float seconds = 0;  // time in the fade
    int frames = 0;
    bool isOn = false, isOtherScene = false;
};

}  // namespace harvale
