#pragma once
/// Draws lit meshes. There is one program for each combination of what meshes and materials need, built when first
/// used.

#include "engine/draw/DrawList.h"
#include "engine/draw/ShaderProgram.h"
#include "engine/draw/ShadowMap.h"
#include "engine/draw/View.h"

namespace harvale {

class MeshShader {
public:
    /// What all meshes of a picture share; `pixels` is its size.
    void Begin(const View& view, Vec2 pixels, const WorldLight& light, const ShadowMap& shadows, float seconds);
    /// Call this when something else has drawn since the last mesh.
    void Resume();
    void Draw(const DrawItem& item);

    /// Whether each mesh is drawn into two pictures at once: as it is in the shade, and in full sun.
    void SetKeeping(bool isKept) { keeps = isKept; }
    /// Fills the screen with what two such pictures show under the present shadows, and with their depth.
    void Mix(GraphicsDevice& device, const Texture& shade, const Texture& sun, const Texture& depth);

private:
    struct Program {
        ShaderProgram shader;
        GLint toWorld, normalToWorld, color, glow, grey, light, texturePart, sway;
        const Material* material = nullptr;  // the last one of this picture
    };
    size_t KindOf(const DrawItem& item) const;
    static Program Build(size_t kind);
    Program& Use(size_t kind);
    static void SetMaterial(Program& program, const Material& material);

    std::array<Program, 16> programs;
    ShaderProgram mixer;
    Program* current = nullptr;
    GpuBuffer frame{GpuBuffer::Kind::Uniforms};
    bool isSeenMirrored = false;
    bool keeps = false;
};

}  // namespace harvale
