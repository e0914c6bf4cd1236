uniform vec2 screenSize;
uniform vec4 tint;
uniform vec4 secondMapping; // scales and moves a pixel of the screen to its place in the second texture
uniform vec2 secondShear;   // what the other axis adds to that

layout(location = 0) in vec2 position;
layout(location = 1) in vec2 vertexUv;
layout(location = 2) in vec4 vertexColor;

out vec2 uv;
out vec2 secondUv;
out vec4 color;

void main()
{
    // Textures have their top row first.
    uv = vec2(vertexUv.x, 1.0 - vertexUv.y);
    secondUv = position * secondMapping.xy + position.yx * secondShear + secondMapping.zw;
    color = vec4(vertexColor.rgb * vertexColor.a, vertexColor.a) * tint;
    gl_Position = vec4(position / screenSize * 2.0 - 1.0, 0.0, 1.0);
}
