#include "engine/ui/tweens.h"

// Hops now and then, while it is shown.
class RectTransformJumpAnimation : public Component {
public:
    Vec3 pos{0, 6.9f, 0}; // the anchored position where it lands
    float jumpPower = 20;
    std::int32_t jumpCount = 2;
    float time = 0.7f;
    float delayTime = 3;
    FIELDS_OF(Component, pos, jumpPower, jumpCount, time, delayTime)

protected:
    void Shown() override { Run(KeepJumping()); }

private:
    Sequence KeepJumping()
    {
        for (;;) {
            Tweens::Jump(Object(), {pos.x, pos.y, Object()->transform.AnchoredPosition3D().z}, jumpPower, jumpCount, time);
            co_await Seconds(time + delayTime);
        }
    }
};
COMPONENT(RectTransformJumpAnimation)
