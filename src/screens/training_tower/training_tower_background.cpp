#include "data/player/player_state.h"
#include "engine/ui/graphics/image.h"

// Shows the land of the chosen training tower. For a tower beyond the list the picture stays.
class TrainingTowerBackground : public Component {
public:
    std::vector<Ref<Sprite>> backgrounds; // from group 1
    Link<Image> background;
    FIELDS_OF(Component, backgrounds, background)

protected:
    void Start() override
    {
        if (const std::int32_t group = BMUserInfo::State().selectTraningTowerGroup;
            group >= 1 && group <= std::ssize(backgrounds))
            background->SetSprite(backgrounds[group - 1]);
    }
};
COMPONENT(TrainingTowerBackground)
