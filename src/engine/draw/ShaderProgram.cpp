#include "engine/draw/ShaderProgram.h"

#include <cstdlib>

#include "engine/base/Log.h"

namespace harvale {

namespace {

constexpr std::string_view headerCode = "#version 300 es\nprecision highp float;\nprecision highp sampler2DShadow;\n";

[[noreturn]] void FailOnShader(const char* words, std::string_view source) {
    Log::Error("A shader of the program does not compile: {}\n{}", words, source);
    std::abort();
}

GLuint Compile(GLenum kind, std::string_view source) {
    const GLuint shader = glCreateShader(kind);
    const char* texts[] = {headerCode.data(), source.data()};
    const GLint lengths[] = {GLint(headerCode.size()), GLint(source.size())};
    glShaderSource(shader, 2, texts, lengths);
    glCompileShader(shader);
    GLint isCompiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isCompiled);
    if (isCompiled) return shader;
    char words[2000] = "";
    glGetShaderInfoLog(shader, sizeof words, nullptr, words);
    FailOnShader(words, source);
}

}  // namespace

ShaderProgram::ShaderProgram(std::string_view vertexSource, std::string_view fragmentSource) : name(glCreateProgram()) {
    const GLuint vertex = Compile(GL_VERTEX_SHADER, vertexSource);
    const GLuint fragment = Compile(GL_FRAGMENT_SHADER, fragmentSource);
    glAttachShader(name, vertex);
    glAttachShader(name, fragment);
    glLinkProgram(name);
    glDeleteShader(vertex);
    glDeleteShader(fragment);
    GLint isLinked = 0;
    glGetProgramiv(name, GL_LINK_STATUS, &isLinked);
    if (isLinked) return;
    char words[2000] = "";
    glGetProgramInfoLog(name, sizeof words, nullptr, words);
    FailOnShader(words, fragmentSource);
}

}  // namespace harvale
