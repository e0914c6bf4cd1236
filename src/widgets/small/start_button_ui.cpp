#include "base/record_lists.h"
#include "data/player/battles/battle_random.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"

// Gives the button on its object one of several looks, by chance.
class StartButtonUI : public Component {
public:
    std::vector<Ref<Sprite>> btnImage; // in pairs: normal, highlighted. A single sprite serves as both
    FIELDS_OF(Component, btnImage)

protected:
    void Created() override
    {
        if (btnImage.empty())
            return;
        const auto count = CountOf(btnImage);
        const std::int32_t first = 2 * BMUserInfo::GetLocalPlayRand(0, count / 2);
        const auto& normal = btnImage[first];
        const auto& highlighted = btnImage[std::min(first + 1, count - 1)];

        const auto button = Object()->Get<Button>();
        button->Target().As<Image>()->SetSprite(normal);
        button->SetStateSprites(highlighted, highlighted, normal);
    }
};
COMPONENT(StartButtonUI)
