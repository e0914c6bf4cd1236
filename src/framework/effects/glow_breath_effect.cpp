#include "engine/ui/graphics/image.h"
#include "engine/ui/tweens.h"

// Lets the outline of its image swing between two colours.
class GlowBreathEffect : public Component {
public:
    Color low;
    Color high;
    float playTime = 10; // seconds for one way
    Ease moveEase = Ease::InOutSine;
    FIELDS_OF(Component, low, high, playTime, moveEase)

protected:
    void Start() override
    {
        const auto image = Object()->Get<Image>();
        image->OwnMaterial().SetColor("_OutlineColor", low);
        Tweens::MaterialColor(image, "_OutlineColor", high, playTime)
            .SetEase(moveEase)
            .SetLoops(Tween::Endless, LoopType::ThereAndBack);
    }
};
COMPONENT(GlowBreathEffect)
