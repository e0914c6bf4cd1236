// One direction of a Gaussian blur. area.xy leads to the next pixel, and `amount` is the standard deviation in pixels.
// A software rasteriser reads two plain pixels much faster than one filtered between them.
vec4 PixelAt(int steps)
{
    ivec2 place = ivec2(gl_FragCoord.xy) + ivec2(area.xy) * steps;
    return texelFetch(picture, clamp(place, ivec2(0), textureSize(picture, 0) - 1), 0);
}

void main()
{
    vec4 sum = PixelAt(0);
    float total = 1.0;
    int steps = 0;
    do {
        float deviations = float(++steps) / amount;
        float weight = exp(-0.5 * deviations * deviations);
        sum += (PixelAt(steps) + PixelAt(-steps)) * weight;
        total += 2.0 * weight;
    } while (float(steps) < amount * 2.5);
    result = sum / total;
}
