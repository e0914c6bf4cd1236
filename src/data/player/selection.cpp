/*
 * Writes the selected content and dungeon to the player state. The overload that takes just an id
 * finds the mode itself, hands both to the other one and then updates BRLocalData.
 */
#include "data/player/selection.h"

#include "data/player/br_local_data.h"
#include "data/player/player_state.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"

namespace BMUserInfo {

namespace {

bool IsOnStoryMap(ContentsType type)
{
    return type == ContentsType::Dungeon || type == ContentsType::HardDungeon;
}

} // namespace

void SetContents(std::int32_t dungeonID)
{
    const auto dungeon = BMContents::RequireDungeonData(dungeonID);
    if (!dungeon || !IsOnStoryMap(dungeon->ModeType()))
        return;
    SetContents(dungeon->ModeType(), dungeonID);
    // The overload with a type doesn't touch these two, so after SetContentsInit the hard mode and
    // season stay as they were.
    BRLocalData::Instance().SelectHardMode = dungeon->ModeType() == ContentsType::HardDungeon;
    BRLocalData::Instance().SelectDungeonSeason = dungeon->storySeason;
}

void SetContents(ContentsType type, std::int32_t dungeonID)
{
    auto& state = State();
    state.SelectContents = type;
    state.SelectDungeon = dungeonID;
}

void SetContentsInit()
{
    SetContents(ContentsType::Dungeon, 1);
}

} // namespace BMUserInfo
