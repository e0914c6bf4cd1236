// Sprites and letters.
void main()
{
    result = Picture() * color;
}
