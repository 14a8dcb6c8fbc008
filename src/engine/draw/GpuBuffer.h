#pragma once
/// Vertices, indices or uniforms in the memory of the graphics device. `VertexArray` says how vertices are read.

#include <span>

#include "engine/draw/GlName.h"

namespace harvale {

class GpuBuffer {
public:
    enum class Kind : GLenum {
        Vertices = GL_ARRAY_BUFFER,
        Indices = GL_ELEMENT_ARRAY_BUFFER,
        Uniforms = GL_UNIFORM_BUFFER  ///< values that several shaders read
    };
    enum class Use : GLenum { Kept = GL_STATIC_DRAW, ChangedOften = GL_STREAM_DRAW };

    GpuBuffer() = default;
    explicit GpuBuffer(Kind kind) : kind(kind) {
        GLuint made = 0;
        glGenBuffers(1, &made);
        name = GlName<DeleteGlBuffer>(made);
    }

    /// Replaces the whole content. A buffer of indices becomes part of the vertex array that is bound at the time.
    template <class T>
    void Write(std::span<const T> items, Use use = Use::Kept) {
        Bind();
        glBufferData(GLenum(kind), GLsizeiptr(items.size_bytes()), items.data(), GLenum(use));
    }
    void Bind() const { glBindBuffer(GLenum(kind), name); }
    void BindUniforms(GLuint place) const { glBindBufferBase(GL_UNIFORM_BUFFER, place, name); }

private:
    Kind kind = Kind::Vertices;
    GlName<DeleteGlBuffer> name;
};

/// Which attribute of a vertex shader reads which bytes of a vertex buffer.
class VertexArray {
public:
    VertexArray() = default;
    static VertexArray Create() {
        VertexArray array;
        GLuint made = 0;
        glGenVertexArrays(1, &made);
        array.name = GlName<DeleteGlVertexArray>(made);
        return array;
    }

    void Bind() const { glBindVertexArray(name); }
    /// Reads `count` numbers at `offset` of each vertex; normalised whole numbers arrive as 0..1 or -1..1. Call it
    /// while this array is bound.
    void SetAttribute(GLuint place, const GpuBuffer& buffer, int count, GLenum type, bool isNormalised, size_t stride,
                      size_t offset) {
        buffer.Bind();
        glEnableVertexAttribArray(place);
        glVertexAttribPointer(place, count, type, GLboolean(isNormalised), GLsizei(stride),
                              reinterpret_cast<const void*>(offset));
    }

private:
    GlName<DeleteGlVertexArray> name;
};

}  // namespace harvale
