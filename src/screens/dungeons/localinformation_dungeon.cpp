/*
 * Fills one dungeon's cell in the region overview from its ID. SetDungeonInfo remembers the ID,
 * and SelectStage later compares the selected one with it to switch the mark.
 */
#include "screens/dungeons/localinformation_dungeon.h"

#include "base/enums/rewards/resource_icon_scale_type.h"
#include "base/enums/rewards/resource_type.h"
#include "base/type3_key.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/stars.h"
#include "data/rules/resources.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/image.h"
#include "framework/text/bctm_pro.h"
#include "screens/dungeons/difficulty_color.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/rewards/star_reward.h"

COMPONENT(LocalinformationDungeon)

Color LocalinformationDungeon::NameColor()
{
    return DifficultyColor(BMUserInfo::State().SelectContents);
}

void LocalinformationDungeon::Created()
{
    // The template only serves to be copied, so it is hidden itself; SetDungeonInfo has to show
    // each copy.
    rewardTemplate->Object()->Show(false);
    selectStage->Show(false);
}

void LocalinformationDungeon::SetDungeonInfo(std::int32_t id, bool open)
{
    dungeonID = id;
    stageName->SetColor(NameColor());
    notClear->Show(!open);
    // Name colour, lock and profile picture do not need the dungeon's data, so they are set even
    // when the lookup below finds none.
    const auto profileID = BMUserInfo::State().ProfileID;
    BMResource::SetIconImg(Type3Key::GetKey(ResourceType::Profile, profileID, BMUserInfo::GetUnitSkinIndexFromID(profileID)),
                           ResourceIconScaleType::medium, profile);

    const auto dungeon = BMContents::GetDungeonData(id);
    if (!dungeon)
        return;
    // Cells with an even index get the background, which makes stripes.
    indexBg->Show(dungeon->FloorIndex() % 2 == 0);
    stageName->SetText(dungeon->FloorIndex());
    for (const auto& reward : dungeon->FixedReward()) {
        // Only rewards with a firstClear of 0 or -1 get a cell; others belong to the first clear.
        if (reward->firstClear != 0 && reward->firstClear != -1)
            continue;
        const auto cell = rewardTemplate->Object()->Copy(rewardRoot)->Get<ResourceReward>();
        cell->Init(reward->ToBRResourceInfo());
        cell->Object()->Show(true);
    }
    starReward->InitStar(id, BMContents::GetStarCollection(dungeon->ModeType()));
}

void LocalinformationDungeon::SelectStage(std::int32_t selectedID)
{
    selectStage->Show(selectedID == dungeonID);
}
