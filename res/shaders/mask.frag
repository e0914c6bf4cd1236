// `second` is the mask.
void main()
{
    result = Picture() * color * texture(second, secondUv).a;
}
