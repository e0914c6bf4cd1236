void main()
{
    result = Filled(Picture() * color);
}
