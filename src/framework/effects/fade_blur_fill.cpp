#include "engine/core/curve.h"
#include "engine/ui/graphics/image.h"

// After a delay, lets the blur of its image follow a curve, and leaves it there.
class FadeBlurFill : public Component {
public:
    float SizeValue = 2; // the blur where the curve is 1
    float AniTime = 2;
    float AniTimer = 0;
    float DelayTime = 2;
    float DelayTimer = 0;
    Curve aniCurve;
    FIELDS_OF(Component, SizeValue, AniTime, AniTimer, DelayTime, DelayTimer, aniCurve)

protected:
    void Update() override
    {
        if (DelayTimer <= DelayTime) {
            DelayTimer += Clock::DeltaTime();
        } else if (AniTimer <= AniTime) {
            const float share = AniTime > 0 ? AniTimer / AniTime : 1;
            Object()->Get<Image>()->OwnMaterial().SetFloat("_Size", aniCurve.Evaluate(share) * SizeValue);
            AniTimer += Clock::DeltaTime();
        }
    }
};
COMPONENT(FadeBlurFill)
