#include "engine/ui/canvas_group.h"
#include "engine/ui/tweens.h"

// A slide show: its panels fade in one after the other, round and round.
class RawImageFadeAnimation : public Component {
public:
    std::vector<Link<CanvasGroup>> rawImage;
    float delayTime = 5; // seconds that a panel stays
    float fadeTime = 1;
    std::int32_t current = 0; // the panel that comes next
    FIELDS_OF(Component, rawImage, delayTime, fadeTime, current)

protected:
    void Start() override { Run(ShowSlides()); }

private:
    Sequence ShowSlides()
    {
        for (;;) {
            if (current >= std::ssize(rawImage))
                current = 0;
            for (std::int32_t index = 0; index < std::ssize(rawImage); ++index)
                Tweens::Fade(rawImage[index], index == current ? 1 : 0, fadeTime);
            ++current;
            co_await Seconds(fadeTime + delayTime);
        }
    }
};
COMPONENT(RawImageFadeAnimation)
