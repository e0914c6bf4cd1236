// `second` is all that lies below, blurred. The picture gives only the shape.
void main()
{
    vec4 below = vec4(texture(second, secondUv).rgb, 1.0);
    result = Filled(below) * color * Picture().a;
}
