#include "data/player/player_state.h"
#include "data/rules/dungeons/dungeon_art.h"
#include "engine/scene/component.h"
#include "engine/ui/graphics/image.h"

// Shows, in the picture of its object, the land in which the selected dungeon is fought. Without a dungeon the picture stays.
class DungeonLandscape : public Component {
public:
    FIELDS_OF(Component)

protected:
    void Start() override
    {
        Object()->Get<Image>()->SetSpriteWhenLoaded(BMContents::GetMapPainting(BMUserInfo::State().SelectDungeon));
    }
};
COMPONENT(DungeonLandscape)
