/*
 * Keeps two maps in the player state, one of dungeons and one of the player's plays in them, each
 * looked up by a uid paired with an account id. A dungeon is joined to its play by asking the
 * second map for the dungeon's own UID and AccountID, and the list below is both filtered and
 * sorted through that join. HP figures come from the monster records a dungeon carries, while the
 * level comes from the rules table. The functions that take a position read the selected dungeon
 * in the state, not the maps.
 */
#include "data/player/battles/alien_dungeons.h"

#include "base/record_lists.h"
#include "base/records/dungeons/br_alien_dungeon_info.h"
#include "base/records/dungeons/br_alien_dungeon_play_info.h"
#include "base/records/dungeons/br_alien_mon_info.h"
#include "base/type3_int64_key.h"
#include "data/player/modes/user_alien_info.h"
#include "data/player/player_state.h"
#include "data/player/server_time.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "engine/core/sort.h"

namespace BMUserInfo {

namespace {

Ref<BRAlienMonInfo> MonsterAt(const Ref<BRAlienDungeonInfo>& dungeon, EUnitPosition position)
{
    return dungeon ? FindBy(dungeon->vecMonInfo, &BRAlienMonInfo::Pos, ToInt(position)) : nullptr;
}

} // namespace

void AddAlienDungeonInfo(const Ref<BRAlienDungeonInfo>& dungeon)
{
    State().AlienDungeonInfo.Set(Type3Int64Key::GetKey(*dungeon), dungeon);
}

void AddAlienDungeonInfo(const std::vector<Ref<BRAlienDungeonInfo>>& dungeons)
{
    for (const auto& dungeon : dungeons)
        AddAlienDungeonInfo(dungeon);
}

// Only the dungeons go; the plays stay in their own map.
void ClearAlienDungeonInfo()
{
    State().AlienDungeonInfo.clear();
}

void AddAlienPlayDungeonInfo(const Ref<BRAlienDungeonPlayInfo>& play)
{
    State().AlienPlayDungeonInfo.Set(Type3Int64Key::GetKey(*play), play);
}

void AddAlienPlayDungeonInfo(const std::vector<Ref<BRAlienDungeonPlayInfo>>& plays)
{
    for (const auto& play : plays)
        AddAlienPlayDungeonInfo(play);
}

std::int32_t CheckDetectMonster()
{
    return State().alienInfo->DetectMonState;
}

Ref<BRAlienDungeonInfo> GetAlienDungeonInfo(std::int64_t uid, std::int32_t accountID)
{
    return State().AlienDungeonInfo.Get(Type3Int64Key::GetKey(uid, accountID));
}

Ref<BRAlienDungeonPlayInfo> GetAlienPlayDungeonInfo(std::int64_t uid, std::int32_t detectAccountID)
{
    return State().AlienPlayDungeonInfo.Get(Type3Int64Key::GetKey(uid, detectAccountID));
}

std::vector<Ref<BRAlienDungeonInfo>> GetAlienDungeonList()
{
    const auto now = GetTime();
    auto dungeons = Filtered(State().AlienDungeonInfo.Values(), [now](const BRAlienDungeonInfo& dungeon) {
        const auto play = GetAlienPlayDungeonInfo(dungeon.UID, dungeon.AccountID);
        // Once there is a play, only its RewardFlag counts, so a joined dungeon stays listed after
        // its end or its clearing until the flag leaves 0. Without a play it must be uncleared and
        // not past tmEnd, and the end moment itself still counts.
        return play ? play->RewardFlag == 0 : dungeon.ClearFlag == 0 && now <= dungeon.tmEnd;
    });
    SortBy(dungeons, [](const Ref<BRAlienDungeonInfo>& dungeon) {
        // False sorts before true, so the negated lookup puts joined dungeons first. A joined one
        // that ends at 12:00 precedes an unjoined one that ends at 10:00.
        return std::pair(!GetAlienPlayDungeonInfo(dungeon->UID, dungeon->AccountID), dungeon->tmEnd);
    });
    return dungeons;
}

std::int64_t GetAlienDungeonMonsterCurrentHPAll(std::int64_t uid, std::int32_t accountID)
{
    const auto dungeon = GetAlienDungeonInfo(uid, accountID);
    // An unknown dungeon gives 0, just like one whose monsters have no HP left.
    return dungeon ? GetAlienDungeonMonsterCurrentHPAll(*dungeon) : 0;
}

std::int64_t GetAlienDungeonMonsterCurrentHPAll(const BRAlienDungeonInfo& dungeon)
{
    return SumOf(dungeon.vecMonInfo, &BRAlienMonInfo::HP);
}

std::int64_t GetAlienDungeonMonsterTotalHP(std::int64_t uid, std::int32_t accountID)
{
    const auto dungeon = GetAlienDungeonInfo(uid, accountID);
    return dungeon ? GetAlienDungeonMonsterTotalHP(*dungeon) : 0;
}

std::int64_t GetAlienDungeonMonsterTotalHP(const BRAlienDungeonInfo& dungeon)
{
    return SumOf(dungeon.vecMonInfo, &BRAlienMonInfo::InitHP);
}

std::int32_t GetAlienDungeonMonsterLevel(const BRAlienDungeonInfo& dungeon)
{
    // Stays 0 if the table has no such dungeon or lists no monsters for it. Levels 40, 55 and 50
    // give 55.
    std::int32_t level = 0;
    if (const auto row = BMContents::RequireDungeonData(dungeon.DungeonID))
        for (const auto& monster : row->MonsterList())
            level = std::max(level, monster->unit_level);
    return level;
}

std::int64_t GetCurrentAlienDungeonMonsterHP(EUnitPosition position)
{
    const auto monster = MonsterAt(State().selectAlienInfo, position);
    return monster ? monster->HP : 0;
}

std::int64_t GetCurrentAlienDungeonMonsterMaxHP(EUnitPosition position)
{
    const auto monster = MonsterAt(State().selectAlienInfo, position);
    // The fallback is 1 and not 0, so that a share of HP by maximum comes out as 0 instead of
    // dividing by zero.
    return monster ? monster->InitHP : 1;
}

} // namespace BMUserInfo
