#include "framework/scene_args/tabs.h"
#include "framework/scenes/bm_scene.h"
#include "screens/summon/summon_tabs_scene.h"

// The summon screen, opened at the tab that the player has asked for.
class DimensionGachaSceneInit2 : public SummonTabsScene {
public:
    FIELDS_OF(SummonTabsScene)

protected:
    void Start() override
    {
        SummonTabsScene::Start();
        const auto wanted = BMScene::OwnArg<SASummons>()->tab;
        tabUI->SetOn(tabUI->Find(wanted) ? wanted : EDimensionGachaTabItemType::Hero);
    }
};
COMPONENT(DimensionGachaSceneInit2)
