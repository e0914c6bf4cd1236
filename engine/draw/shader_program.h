#pragma once

#include <string_view>

// "shaders/sprite.vert" of the built-in pack linked with one fragment shader, which follows "shaders/common.glsl".
// It lasts as long as the context.
struct ShaderProgram {
    unsigned handle = 0; // 0: it could not be made, which has been logged
    int screenSize = -1, tint = -1, effectColor = -1, secondMapping = -1, secondShear = -1, area = -1, amount = -1;

    static ShaderProgram Build(std::string_view fragmentName, bool hasPicture);
};
