// The shape of a mask: only the stencil is written.
void main()
{
    if (Picture().a < 0.5)
        discard;
    result = vec4(0.0);
}
