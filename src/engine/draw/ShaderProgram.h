#pragma once
/// A vertex and a fragment shader joined into one program. Look up the locations of its uniforms once, after building
/// it.

#include <string>
#include <string_view>

#include "engine/base/Math.h"
#include "engine/draw/GlName.h"

namespace harvale {

class ShaderProgram {
public:
    ShaderProgram() = default;
    /// Builds the program from sources without the "#version" line. A fault in a shader is logged with the compiler's
    /// message, and ends the game.
    ShaderProgram(std::string_view vertexSource, std::string_view fragmentSource);

    bool IsValid() const { return name != 0; }
    void Use() const { glUseProgram(name); }
    /// The location of a uniform; -1 when the shaders don't use it. Setting a uniform at -1 does nothing.
    GLint Uniform(const char* uniform) const { return glGetUniformLocation(name, uniform); }
    /// Reads the named block of uniforms from the buffer that is bound to the place.
    void ShareUniforms(const char* block, GLuint place) const {
        glUniformBlockBinding(name, glGetUniformBlockIndex(name, block), place);
    }

private:
    GlName<DeleteGlProgram> name;
};

/// Sets a uniform of the program in use.
inline void SetUniform(GLint place, int value) {
    glUniform1i(place, value);
}
inline void SetUniform(GLint place, float value) {
    glUniform1f(place, value);
}
inline void SetUniform(GLint place, Vec2 value) {
    glUniform2f(place, value.x, value.y);
}
inline void SetUniform(GLint place, Vec3 value) {
    glUniform3f(place, value.x, value.y, value.z);
}
inline void SetUniform(GLint place, Vec4 value) {
    glUniform4f(place, value.x, value.y, value.z, value.w);
}
inline void SetUniform(GLint place, Color value) {
    glUniform4f(place, value.r, value.g, value.b, value.a);
}
inline void SetUniform(GLint place, const glm::mat3& value) {
    glUniformMatrix3fv(place, 1, GL_FALSE, &value[0][0]);
}
inline void SetUniform(GLint place, const Mat4& value) {
    glUniformMatrix4fv(place, 1, GL_FALSE, &value[0][0]);
}

}  // namespace harvale
