#include "framework/actions/story_map.h"

#include "data/player/br_local_data.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "framework/scene_args/dungeons.h"
#include "framework/scenes/bm_scene.h"

namespace {

constexpr std::int32_t DefaultDungeonID = 1; // stands for no choice yet

// Of the selection. Other screens have selected dungeons of their own, or the first for want of a better one.
bool IsChosenOnMap(const Ref<const DungeonData>& dungeon)
{
    return dungeon && dungeon->DungeonID() != DefaultDungeonID &&
           (dungeon->ModeType() == ContentsType::Dungeon || dungeon->ModeType() == ContentsType::HardDungeon);
}

} // namespace

// Where hard has nothing to play the map opens on normal, and before the second season on the first, or it would be blank.
Ref<const DungeonData> OpeningDungeonOfStoryMap()
{
    if (const auto selected = BMContents::GetCurrentDungeonData(); IsChosenOnMap(selected))
        return selected;
    const auto map = BMScene::CurrentArg().As<SAStoryMap>();
    if (const auto left = map ? BMContents::GetDungeonData(map->dungeonID) : nullptr)
        return left;

    const auto& local = BRLocalData::Instance();
    const std::int32_t season = BMContents::IsSecondSeasonOpen() ? local.SelectDungeonSeason : 0;
    const auto newest = [season](ContentsType mode) {
        return BMContents::GetDungeonData(BMContents::GetCurrentClearNextDungeonWithSeason(mode, season));
    };
    const auto hard = local.SelectHardMode ? newest(ContentsType::HardDungeon) : nullptr;
    return hard ? hard : newest(ContentsType::Dungeon);
}
