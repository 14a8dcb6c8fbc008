#include "engine/draw/Texture.h"

#include <algorithm>
#include <bit>
#include <cassert>

namespace harvale {

namespace {

struct Layout {
    GLenum internal;
    GLenum format, type;
    size_t bytesPerPixel;
};

Layout LayoutOf(TextureFormat format) {
    switch (format) {
        case TextureFormat::Alpha:
            return {GL_R8, GL_RED, GL_UNSIGNED_BYTE, 1};
        case TextureFormat::Depth:
            return {GL_DEPTH_COMPONENT16, GL_DEPTH_COMPONENT, GL_UNSIGNED_SHORT, 2};
        case TextureFormat::FineDepth:
            return {GL_DEPTH_COMPONENT24, GL_DEPTH_COMPONENT, GL_UNSIGNED_INT, 4};
        default:
            return {GL_RGBA8, GL_RGBA, GL_UNSIGNED_BYTE, 4};
    }
}

std::vector<uint8_t> Premultiplied(const std::vector<uint8_t>& pixels) {
    std::vector<uint8_t> result(pixels);
    for (size_t i = 0; i < result.size(); i += 4) {
        const int alpha = result[i + 3];
        for (int c = 0; c < 3; ++c) result[i + c] = uint8_t((result[i + c] * alpha + 127) / 255);
    }
    return result;
}

void MakeStraight(std::vector<uint8_t>& pixels) {
    for (size_t i = 0; i < pixels.size(); i += 4) {
        const int alpha = pixels[i + 3];
        for (int c = 0; alpha > 0 && c < 3; ++c) pixels[i + c] = uint8_t(std::min(255, pixels[i + c] * 255 / alpha));
    }
}

/// The next smaller mipmap of a picture, as the device would make it.
std::vector<uint8_t> Halved(const std::vector<uint8_t>& pixels, int width, int height) {
    const int newWidth = std::max(width / 2, 1), newHeight = std::max(height / 2, 1);
    const size_t right = width > 1 ? 4 : 0, up = height > 1 ? size_t(width) * 4 : 0;
    std::vector<uint8_t> result(size_t(newWidth) * newHeight * 4);
    uint8_t* to = result.data();
    for (int y = 0; y < newHeight; ++y) {
        const uint8_t* from = &pixels[size_t(y) * 2 * width * 4];
        for (int x = 0; x < newWidth; ++x, from += 2 * right) {
            for (int c = 0; c < 4; ++c)
                *to++ = uint8_t((from[c] + from[c + right] + from[c + up] + from[c + up + right] + 2) / 4);
        }
    }
    return result;
}

void SetParameters(const TextureOptions& options) {
    const GLint large = options.isSmooth ? GL_LINEAR : GL_NEAREST;
    const GLint small = options.hasMipmaps ? GL_LINEAR_MIPMAP_LINEAR : large;
    const GLint wrap = options.isRepeated ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, large);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, small);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
}

GLuint NewName() {
    GLuint name = 0;
    glGenTextures(1, &name);
    return name;
}

}  // namespace

Texture::Texture(int width, int height, TextureOptions options)
    : width(width), height(height), options(options), name(NewName()) {
    assert(width > 0 && height > 0 && "a texture needs a size");
    const Layout layout = LayoutOf(options.format);
    Bind();
    SetParameters(options);
    const int levels = options.hasMipmaps ? int(std::bit_width(unsigned(std::max(width, height)))) : 1;
    glTexStorage2D(GL_TEXTURE_2D, levels, layout.internal, width, height);
}

Texture::Texture(const Bitmap& bitmap, TextureOptions options) : Texture(bitmap.width, bitmap.height, options) {
    Write(bitmap);
}

void Texture::Write(const Bitmap& bitmap) {
    assert(bitmap.width == width && bitmap.height == height && "the bitmap must have the texture's size");
    std::vector<uint8_t> pixels = Premultiplied(bitmap.pixels);
    WriteLevel(0, 0, 0, width, height, pixels);
    // Makes the mipmaps here: if the device made them, a software device would first finish all queued drawing.
    for (int level = 1, w = width, h = height; options.hasMipmaps && (w > 1 || h > 1); ++level) {
        pixels = Halved(pixels, w, h);
        w = std::max(w / 2, 1), h = std::max(h / 2, 1);
        WriteLevel(level, 0, 0, w, h, pixels);
    }
}

void Texture::Write(int x, int y, int partWidth, int partHeight, std::span<const uint8_t> bytes) {
    WriteLevel(0, x, y, partWidth, partHeight, bytes);
    if (options.hasMipmaps) glGenerateMipmap(GL_TEXTURE_2D);
}

void Texture::WriteLevel(int level, int x, int y, int partWidth, int partHeight, std::span<const uint8_t> bytes) {
    const Layout layout = LayoutOf(options.format);
    assert(bytes.size() >= size_t(partWidth) * partHeight * layout.bytesPerPixel && "too few bytes");
    Bind();
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, level, x, y, partWidth, partHeight, layout.format, layout.type, bytes.data());
}

void Texture::Bind(int unit) const {
    glActiveTexture(GL_TEXTURE0 + GLenum(unit));
    glBindTexture(GL_TEXTURE_2D, name);
}

Bitmap Texture::Read() const {
    GLint before = 0;
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &before);
    GLuint framebuffer = 0;
    glGenFramebuffers(1, &framebuffer);
    const GlName<DeleteGlFramebuffer> owner(framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, name, 0);
    Bitmap bitmap(width, height);
    glPixelStorei(GL_PACK_ALIGNMENT, 4);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, bitmap.pixels.data());
    glBindFramebuffer(GL_FRAMEBUFFER, GLuint(before));
    MakeStraight(bitmap.pixels);
    return bitmap;
}

}  // namespace harvale
