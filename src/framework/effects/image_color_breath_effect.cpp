#include "engine/ui/graphics/image.h"
#include "engine/ui/tweens.h"

// Lets its image swing between its own colour and white.
class ImageColorBreathEffect : public Component {
public:
    float playTime = 1; // seconds for one way
    Ease moveEase = Ease::Linear;
    FIELDS_OF(Component, playTime, moveEase)

protected:
    void Start() override
    {
        Tweens::Tint(Object()->Get<Image>(), Color::White(), playTime)
            .SetEase(moveEase)
            .SetLoops(Tween::Endless, LoopType::ThereAndBack);
    }
};
COMPONENT(ImageColorBreathEffect)
