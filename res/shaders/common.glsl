// Stands before every fragment shader. Textures, `color` and `result` are premultiplied; a `color` without alpha adds light.
precision highp float;

uniform sampler2D picture;
uniform sampler2D second;
uniform vec4 effectColor;
uniform vec4 area;
uniform float amount;

in vec2 uv;
in vec2 secondUv;
in vec4 color;

out vec4 result;

// Each shader is built with and without `hasPicture`, since reading a texture is most of what a pixel costs. Of a picture's smaller
// copies the nearest in size may be smaller than what is drawn, and so look blurred; half a step back it is always the larger.
vec4 Picture()
{
    return hasPicture ? texture(picture, uv, -0.5) : vec4(1.0);
}

float Brightness(vec3 rgb)
{
    return dot(rgb, vec3(0.299, 0.587, 0.114));
}

// Mixes effectColor in by its alpha, and keeps the shape.
vec4 Filled(vec4 source)
{
    return vec4(mix(source.rgb, effectColor.rgb * source.a, effectColor.a), source.a);
}
