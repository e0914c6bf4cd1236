#include "engine/ui/tween_animation.h"

// Restarts the animation on its object in the first frame and then after every interval, finished or not, while it is shown.
class TweenAnimationExtensionsRepeater : public Component {
public:
    float repeatTime = 0;
    FIELDS_OF(Component, repeatTime)

protected:
    void Created() override
    {
        dtAnimation = Object()->Get<TweenAnimation>();
        SetLoopsOf(*dtAnimation);
        Object()->OnFrame().ThrottleFirst(repeatTime).Subscribe(this, [this] { dtAnimation->Restart(); });
    }

    virtual void SetLoopsOf(TweenAnimation& animation) const { animation.SetLoops(1); }

private:
    Link<TweenAnimation> dtAnimation;
};
COMPONENT(TweenAnimationExtensionsRepeater)

// Plays it there and back each time.
class TweenAnimationExtensionsYoyoRepeater : public TweenAnimationExtensionsRepeater {
public:
    FIELDS_OF(TweenAnimationExtensionsRepeater)

protected:
    void SetLoopsOf(TweenAnimation& animation) const override
    {
        animation.SetLoops(2);
        animation.SetLoopType(LoopType::ThereAndBack);
    }
};
COMPONENT(TweenAnimationExtensionsYoyoRepeater)

// Plays only the way there.
class TweenAnimationExtensionsIncrementalRepeater : public TweenAnimationExtensionsRepeater {
public:
    FIELDS_OF(TweenAnimationExtensionsRepeater)

protected:
    void SetLoopsOf(TweenAnimation& animation) const override
    {
        animation.SetLoops(1);
        animation.SetLoopType(LoopType::ThereAndBack);
    }
};
COMPONENT(TweenAnimationExtensionsIncrementalRepeater)
