/*
 * Answers questions about dungeons from the loaded content tables: a record by id, single fields
 * of it, a name to show, the neighbours on a floor and the map behind a wave. Lookups by id go
 * through GetDungeonData, so an unknown id ends as -1, an empty name or no value. Floor queries
 * filter by mode, floor and story season together, since a floor number alone does not identify a
 * floor. The selected dungeon comes from the player's state, and event locks thin out the list of
 * floors.
 */
#include "data/rules/dungeons/dungeon_lookups.h"

#include "base/enums/modes/contents_type.h"
#include "content/rows/dungeon_rows.h"
#include "content/tables/row_search.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/rules/dungeons/content_tables.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/events/locks.h"
#include "engine/core/sort.h"

namespace {

constexpr std::int32_t FloorAndIndexText = 157;
constexpr std::int32_t StageText = 531;
constexpr std::int32_t ArenaText = 929;
constexpr std::int32_t UnnamedFloorText = 2001;
constexpr std::int32_t OtherDungeonText = 4617;
constexpr std::int32_t GuildWarsText = 33225;

} // namespace

namespace BMContents {

Ref<const DungeonData> GetDungeonData(std::int32_t dungeonID)
{
    return Tables().dungeonInfo.Get(dungeonID);
}

Ref<const DungeonData> RequireDungeonData(std::int32_t dungeonID)
{
    return Expected(GetDungeonData(dungeonID), "dungeonlist", dungeonID);
}

Ref<const DungeonData> GetCurrentDungeonData()
{
    return GetDungeonData(BMUserInfo::State().SelectDungeon);
}

// A known dungeon without a predecessor also holds -1, so this value alone does not tell it from
// an unknown id.
std::int32_t GetDungeonPreDungeonID(std::int32_t dungeonID)
{
    const auto dungeon = GetDungeonData(dungeonID);
    return dungeon ? dungeon->preDungeonID : -1;
}

std::int32_t GetDungeonFlow(std::int32_t dungeonID)
{
    const auto dungeon = GetDungeonData(dungeonID);
    return dungeon ? dungeon->floor : -1;
}

std::int32_t GetDunegonSeason(std::int32_t dungeonID)
{
    const auto dungeon = GetDungeonData(dungeonID);
    return dungeon ? dungeon->storySeason : -1;
}

std::int32_t GetDungeonEnableTime(std::int32_t dungeonID)
{
    const auto dungeon = GetDungeonData(dungeonID);
    return dungeon ? dungeon->openCoolTime : -1;
}

std::string DungeonName(std::int32_t dungeonID)
{
    return DungeonName(GetDungeonData(dungeonID));
}

std::string DungeonName(const Ref<const DungeonData>& dungeon)
{
    // The overload by id passes its lookup straight on, so a null record has to be handled here.
    if (!dungeon)
        return {};

    // The mode picks the text and what is filled into it: floor 3, place 5 of the story hands 3
    // and 5 to FloorAndIndexText. Alien and guild dungeons bring a text id in their own record.
    switch (dungeon->modeType) {
    case ContentsType::Dungeon:
    case ContentsType::HardDungeon: return BMString::GetString(FloorAndIndexText, dungeon->floor, dungeon->floor_index);
    case ContentsType::TrainingTower:
    case ContentsType::DimensionGap: return BMString::GetString(StageText, dungeon->Stage_index);
    case ContentsType::ArenaDefense:
    case ContentsType::ArenaAttack: return BMString::GetString(ArenaText);
    case ContentsType::AlienNomalDungeon:
    case ContentsType::AlienSpecialDungeon: return BMString::GetString(dungeon->alienName);
    case ContentsType::GuildDungeon: return BMString::GetString(dungeon->areaName);
    case ContentsType::GuildWarsPvp:
    case ContentsType::GuildWarsPve: return BMString::GetString(GuildWarsText);
    default: return BMString::GetString(OtherDungeonText);
    }
}

Rows<DungeonData> GetFloorDungeonList(ContentsType type, std::int32_t floor, std::int32_t storySeason)
{
    auto dungeons = DungeonsWhere([&](const DungeonData& dungeon) {
        return dungeon.modeType == type && dungeon.floor == floor && dungeon.storySeason == storySeason;
    });
    // The filter does not order by place, so the order on the floor is made here.
    SortBy(dungeons, [](const auto& dungeon) { return dungeon->floor_index; });
    return dungeons;
}

Rows<DungeonData> GetCurrentFloorDungeonList(ContentsType type)
{
    const std::int32_t selected = BMUserInfo::State().SelectDungeon;
    // With an unknown selection both getters give -1, which matches only dungeons that have -1 as
    // floor and as season.
    return GetFloorDungeonList(type, GetDungeonFlow(selected), GetDunegonSeason(selected));
}

Ref<const DungeonData> GetFloorNeighbour(const DungeonData& dungeon, std::int32_t steps)
{
    // Compares floor_index, not positions in the list. From place 4, steps -1 looks for place 3
    // and gives none if that number is missing, even when place 2 exists.
    return FindFirst(GetFloorDungeonList(dungeon.modeType, dungeon.floor, dungeon.storySeason),
                     [&](const DungeonData& other) { return other.floor_index == dungeon.floor_index + steps; });
}

std::vector<std::int32_t> GetFloorList(ContentsType type, std::int32_t storySeason)
{
    std::vector<std::int32_t> floors;
    // The mode matters only for the event lock. The name rows are not checked against the
    // dungeons, so a floor is listed even if this mode has no dungeon on it.
    for (const auto& row : Tables().floorNameInfoList)
        if (row->storySeason == storySeason && !BMEvent::CheckDungeonLockEvent(type, storySeason, row->floor))
            floors.push_back(row->floor);
    std::ranges::sort(floors);
    return floors;
}

std::string GetFloorName(std::int32_t floor, std::int32_t storySeason)
{
    const auto named = FindFirst(Tables().floorNameInfoList,
                                 [&](const auto& row) { return row.floor == floor && row.storySeason == storySeason; });
    return BMString::GetString(named ? named->floorname : UnnamedFloorText);
}

std::optional<std::int32_t> GetWaveMapNumber(std::int32_t dungeonID, std::int32_t wave)
{
    const auto dungeon = RequireDungeonData(dungeonID);
    if (!dungeon)
        return std::nullopt;

    const auto& boss = dungeon->personalBossInfo;
    // Wave 0, and each wave of a dungeon without boss data, keeps the dungeon's own map.
    if (wave < 1 || !boss)
        return dungeon->BackgroundIMG;
    // Wave 1 takes BackgroundIMG_2; later waves take BackgroundIMG_3 if it is at least 1. With 12
    // and 0 in the two columns, wave 2 stays on map 12.
    return wave >= 2 && boss->BackgroundIMG_3 >= 1 ? boss->BackgroundIMG_3 : boss->BackgroundIMG_2;
}

std::string GetMapString(std::int32_t number)
{
    return fmt::format("map{}", number);
}

} // namespace BMContents
