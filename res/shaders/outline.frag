// Paints effectColor where the picture ends within `amount` pixels. `area` holds the sprite's least and greatest uv.
float AlphaAt(vec2 place)
{
    vec2 inside = step(area.xy, place) * step(place, area.zw);
    return (hasPicture ? textureLod(picture, place, 0.0).a : 1.0) * inside.x * inside.y;
}

void main()
{
    vec2 right = dFdx(uv) * amount;
    vec2 up = dFdy(uv) * amount;
    vec2 rising = (right + up) * 0.7071;
    vec2 falling = (right - up) * 0.7071;
    float straight = min(min(AlphaAt(uv + right), AlphaAt(uv - right)), min(AlphaAt(uv + up), AlphaAt(uv - up)));
    float slanted = min(min(AlphaAt(uv + rising), AlphaAt(uv - rising)), min(AlphaAt(uv + falling), AlphaAt(uv - falling)));

    vec4 source = Picture() * color;
    float rim = (1.0 - min(straight, slanted)) * effectColor.a;
    result = vec4(mix(source.rgb, effectColor.rgb * source.a, rim), source.a);
}
