#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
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
        const auto stage = BMContents::GetCurrentDungeonData();
        if (stage && stage->TrainingTowerGroup >= 1 && stage->TrainingTowerGroup <= std::ssize(backgrounds))
            background->SetSprite(backgrounds[stage->TrainingTowerGroup - 1]);
    }
};
COMPONENT(TrainingTowerBackground)
