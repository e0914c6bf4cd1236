/*
 * Builds a GL program from shader texts in the built-in pack. The texts pass from the pack through
 * compilation to linking, and a failure at any stage ends up in the link check, where an empty
 * ShaderProgram is returned. The calls need a current GL context.
 */
#include "engine/draw/shader_program.h"

#include "engine/core/log.h"
#include "engine/scene/pack.h"

#include <GLES3/gl3.h>

#include <array>

namespace {

std::string Source(std::string_view file)
{
    const auto pack = Pack::Find(Pack::BuiltIn);
    return pack ? pack->Read(fmt::format("shaders/{}", file)).value_or("") : "";
}

// The shader is attached before its status is read, so one that failed still makes the link fail.
void Attach(GLuint program, GLenum kind, const std::string& source)
{
    const GLuint shader = glCreateShader(kind);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    glAttachShader(program, shader);

    GLint compiled = GL_FALSE;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    if (!compiled) {
        // The log is cut to this size, and the zeroed buffer keeps it terminated.
        std::array<char, 1024> reason{};
        glGetShaderInfoLog(shader, reason.size(), nullptr, reason.data());
        Log::Error("Shader does not compile: {}", reason.data());
    }
    // GL only marks an attached shader for deletion; it goes together with the program.
    glDeleteShader(shader);
}

} // namespace

ShaderProgram ShaderProgram::Build(std::string_view fragmentName, bool hasPicture)
{
    const GLuint program = glCreateProgram();
    // GLSL ES wants the version line first, so it stands before all file texts.
    const std::string head = fmt::format("#version 300 es\nconst bool hasPicture = {};\n", hasPicture);
    Attach(program, GL_VERTEX_SHADER, head + Source("sprite.vert"));
    Attach(program, GL_FRAGMENT_SHADER, head + Source("common.glsl") + Source(fmt::format("{}.frag", fragmentName)));
    glLinkProgram(program);

    GLint linked = GL_FALSE;
    glGetProgramiv(program, GL_LINK_STATUS, &linked);
    if (!linked) {
        Log::Error("res:shaders/{}.frag is missing or broken; nothing is drawn with it", fragmentName);
        glDeleteProgram(program);
        return {};
    }

    const auto uniform = [program](const char* name) { return glGetUniformLocation(program, name); };
    // glUniform1i writes to the program in use, so this comes first. The program stays bound
    // afterwards.
    glUseProgram(program);
    glUniform1i(uniform("picture"), 0);
    glUniform1i(uniform("second"), 1);
    return {program,
            uniform("screenSize"),
            uniform("tint"),
            uniform("effectColor"),
            uniform("secondMapping"),
            uniform("secondShear"),
            uniform("area"),
            uniform("amount")};
}
