// `second` holds the mask, `area` its corner and size there, and `secondUv` is the place in the mask.
void main()
{
    vec2 repeats = effectColor.xy;
    float border = effectColor.z;
    float usesBrightness = effectColor.w;

    vec2 place = mix(clamp(secondUv, border, 1.0 - border), fract(secondUv), repeats);
    vec4 mask = textureLod(second, area.xy + place * area.zw, 0.0);
    result = Picture() * color * mix(mask.a, Brightness(mask.rgb), usesBrightness);
}
