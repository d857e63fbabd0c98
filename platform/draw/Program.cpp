/*
 * Turns two shader texts into one linked program, of which callers use the handle and the places
 * of its uniforms. The constructor compiles and attaches both texts before it links them. A failed
 * step throws with the driver's log, so a Program that exists has been linked.
 */
#include "platform/draw/Program.h"

#include <GLES3/gl3.h>

namespace {

uint32_t Compile(uint32_t inKind, std::string_view inHead, std::string_view inText) {
    uint32_t shader = glCreateShader(inKind);
    std::string text = "#version 300 es\nprecision highp float;\nprecision highp int;\n";
    text.append(inKind == GL_VERTEX_SHADER ? "#define VERTEX\n" : "#define FRAGMENT\n")
        .append(inHead)
        .append("\n#line 1\n")
        .append(inText);
    const char* start = text.c_str();
    glShaderSource(shader, 1, &start, nullptr);
    glCompileShader(shader);
    GLint succeeded = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &succeeded);
    if (succeeded) return shader;
    // A longer log is cut off here.
    std::string message(4096, '\0');
    GLsizei length = 0;
    glGetShaderInfoLog(shader, static_cast<GLsizei>(message.size()), &length, message.data());
    glDeleteShader(shader);
    throw std::runtime_error("A shader does not compile: " + message.substr(0, static_cast<size_t>(length)));
}

}

Program::Program(std::string_view inHead, std::string_view inVertex, std::string_view inFragment)
    : mHandle(glCreateProgram()) {
    for (auto [kind, text] :
         {std::pair(GL_VERTEX_SHADER, inVertex), std::pair(GL_FRAGMENT_SHADER, inFragment)}) {
        uint32_t shader = Compile(static_cast<uint32_t>(kind), inHead, text);
        glAttachShader(mHandle, shader);
        glDeleteShader(shader); // once the program is deleted
    }
    glLinkProgram(mHandle);
    GLint succeeded = 0;
    glGetProgramiv(mHandle, GL_LINK_STATUS, &succeeded);
    if (succeeded) return;
    std::string message(4096, '\0');
    GLsizei length = 0;
    glGetProgramInfoLog(mHandle, static_cast<GLsizei>(message.size()), &length, message.data());
    throw std::runtime_error("A shader does not link: " + message.substr(0, static_cast<size_t>(length)));
}

Program::~Program() { glDeleteProgram(mHandle); }

void Program::Use() const { glUseProgram(mHandle); }
int Program::Place(const char* inUniform) const { return glGetUniformLocation(mHandle, inUniform); }
