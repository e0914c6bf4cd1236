// From black through effectColor to white, by the picture's brightness.
void main()
{
    vec4 source = Picture();
    float brightness = Brightness(source.rgb) / max(source.a, 0.001);
    vec3 dark = effectColor.rgb * smoothstep(-0.1, 0.65, brightness);
    result = vec4(mix(dark, vec3(1.0), smoothstep(0.6, 1.1, brightness)) * source.a, source.a) * color;
}
