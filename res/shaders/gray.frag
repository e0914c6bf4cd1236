// The tint turns grey too: the theme's pieces are white and get their colour from it.
void main()
{
    vec4 tinted = Picture() * color;
    result = vec4(vec3(Brightness(tinted.rgb)), tinted.a);
}
