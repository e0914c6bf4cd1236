// One direction of a Gaussian blur. area.xy leads to the next pixel, and `amount` is the standard deviation in pixels.
void main()
{
    vec4 sum = Picture();
    float total = 1.0;
    // One filtered read between two pixels takes both, each by its weight.
    for (float first = 1.0; first < amount * 2.5; first += 2.0) {
        vec2 deviations = vec2(first, first + 1.0) / amount;
        vec2 weights = exp(-0.5 * deviations * deviations);
        float weight = weights.x + weights.y;
        vec2 offset = area.xy * (first + weights.y / weight);
        sum += (textureLod(picture, uv + offset, 0.0) + textureLod(picture, uv - offset, 0.0)) * weight;
        total += 2.0 * weight;
    }
    result = sum / total;
}
