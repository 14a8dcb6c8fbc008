#pragma once
/// Owns a GL object by its name, and deletes the object in its destructor. It can be moved, not copied.

#include <GLES3/gl3.h>

#include <utility>

namespace harvale {

template <void (*Delete)(GLuint)>
class GlName {
public:
    GlName() = default;
    explicit GlName(GLuint name) : name(name) {}
    GlName(GlName&& other) noexcept : name(std::exchange(other.name, 0)) {}
    GlName& operator=(GlName&& other) noexcept {
        std::swap(name, other.name);
        return *this;
    }
    ~GlName() {
        if (name) Delete(name);
    }
    operator GLuint() const { return name; }

private:
    GLuint name = 0;
};

inline void DeleteGlBuffer(GLuint name) {
    glDeleteBuffers(1, &name);
}
inline void DeleteGlTexture(GLuint name) {
    glDeleteTextures(1, &name);
}
inline void DeleteGlVertexArray(GLuint name) {
    glDeleteVertexArrays(1, &name);
}
inline void DeleteGlFramebuffer(GLuint name) {
    glDeleteFramebuffers(1, &name);
}
inline void DeleteGlRenderbuffer(GLuint name) {
    glDeleteRenderbuffers(1, &name);
}
inline void DeleteGlProgram(GLuint name) {
    glDeleteProgram(name);
}

}  // namespace harvale
