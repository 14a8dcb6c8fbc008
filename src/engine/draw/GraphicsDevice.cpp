#include "engine/draw/GraphicsDevice.h"

#include <GLES2/gl2ext.h>

#include <cassert>

namespace harvale {

const char* const fullScreenVertexCode = R"(
out vec2 uv;
void main() {
    uv = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.;
    gl_Position = vec4(uv * 2. - 1., 1., 1.);
})";

namespace {

void Switch(GLenum capability, bool isOn) {
    isOn ? glEnable(capability) : glDisable(capability);
}

void SetBlend(Blend blend) {
    Switch(GL_BLEND, blend != Blend::None);
    if (blend == Blend::Over) glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    if (blend == Blend::Add) glBlendFunc(GL_ONE, GL_ONE);
}

bool IsSoftwareDriver() {
    const char* text = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    const std::string_view name(text ? text : "");
    return name.find("llvmpipe") != name.npos || name.find("softpipe") != name.npos ||
           name.find("SwiftShader") != name.npos;
}

}  // namespace

void GraphicsDevice::SetUpContext() {
    isSoftware = IsSoftwareDriver();
    glDisable(GL_FRAMEBUFFER_SRGB_EXT);  // colours are sRGB already: some windows would convert them again
    glDepthFunc(GL_LEQUAL);
    glDisable(GL_DITHER);
    noVertices = VertexArray::Create();
    Apply({});
    DrawInto(nullptr);
}

void GraphicsDevice::Resize(int newWidth, int newHeight) {
    width = newWidth;
    height = newHeight;
    DrawInto(current);
}

void GraphicsDevice::BeginFrame(Color background) {
    DrawInto(nullptr);
    Clear(background);
}

Bitmap GraphicsDevice::ReadPixels() const {
    Bitmap bitmap(TargetWidth(), TargetHeight());
    glPixelStorei(GL_PACK_ALIGNMENT, 4);
    glReadPixels(0, 0, bitmap.width, bitmap.height, GL_RGBA, GL_UNSIGNED_BYTE, bitmap.pixels.data());
    return bitmap;
}

void GraphicsDevice::DrawInto(const RenderTarget* target) {
    current = target;
    glBindFramebuffer(GL_FRAMEBUFFER, Framebuffer());
    glViewport(0, 0, TargetWidth(), TargetHeight());
    SetClip(std::nullopt);
}

void GraphicsDevice::CopyPixels(GLuint from, GLuint to, GLbitfield what, int shrink) {
    const int right = TargetWidth(), top = TargetHeight();
    SetClip(std::nullopt);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to);
    glBlitFramebuffer(0, 0, right, top, 0, 0, right / shrink, top / shrink, what, shrink > 1 ? GL_LINEAR : GL_NEAREST);
    glBindFramebuffer(GL_FRAMEBUFFER, Framebuffer());
}

void GraphicsDevice::CopyFrom(const RenderTarget& target) {
    assert(target.Width() == TargetWidth() && target.Height() == TargetHeight() &&
           "the target must have the same size");
    CopyPixels(target.Framebuffer(), Framebuffer(), GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

void GraphicsDevice::CopyTo(const RenderTarget& target) {
    CopyPixels(Framebuffer(), target.Framebuffer(), GL_COLOR_BUFFER_BIT, TargetWidth() / target.Width());
}

void GraphicsDevice::Clear(Color color) {
    SetState({.testsDepth = true, .writesDepth = true});  // a masked depth buffer would not be cleared
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

void GraphicsDevice::ClearDepth() {
    SetState({.testsDepth = true, .writesDepth = true});
    glClear(GL_DEPTH_BUFFER_BIT);
}

void GraphicsDevice::SetState(DrawState wanted) {
    if (wanted != state) Apply(wanted);
}

void GraphicsDevice::Apply(DrawState wanted) {
    SetBlend(wanted.blend);
    Switch(GL_DEPTH_TEST, wanted.testsDepth || wanted.writesDepth);
    glDepthMask(GLboolean(wanted.writesDepth));
    Switch(GL_CULL_FACE, wanted.cullsBackFaces);
    state = wanted;
}

void GraphicsDevice::SetClip(std::optional<PixelRect> wanted) {
    if (wanted == clip) return;
    clip = wanted;
    Switch(GL_SCISSOR_TEST, clip.has_value());
    if (clip) glScissor(clip->x, clip->y, clip->width, clip->height);
}

void GraphicsDevice::StartDrawing() {
    if (!isSoftware) return;
    const GLsync started = glFenceSync(GL_SYNC_GPU_COMMANDS_COMPLETE, 0);
    glFlush();
    // Waits for the previous part: each queued triangle takes some 300 bytes, 100 MB on the largest farms.
    if (partInWork) {
        glClientWaitSync(partInWork, 0, GL_TIMEOUT_IGNORED);
        glDeleteSync(partInWork);
    }
    partInWork = started;
}

void GraphicsDevice::DrawFullScreen() {
    noVertices.Bind();
    glDrawArrays(GL_TRIANGLES, 0, 3);
}

}  // namespace harvale
