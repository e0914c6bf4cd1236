#include "engine/ui/graphics/texture_image.h"

// Scrolls the texture of the image on its object sideways.
class RawImageUVAnimation : public Component {
public:
    float speed = 1; // widths of the texture in a second
    FIELDS_OF(Component, speed)

protected:
    void Start() override { rawImage = Object()->Get<TextureImage>(); }

    void Update() override
    {
        if (!rawImage)
            return;
        Rect part = rawImage->UvRect();
        part.x += Clock::DeltaTime() * speed;
        rawImage->SetUvRect(part);
    }

private:
    Link<TextureImage> rawImage;
};
COMPONENT(RawImageUVAnimation)
