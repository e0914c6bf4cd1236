/*
 * Reads from the content tables the numbers and rows with which a battle is set up: passives,
 * monster patterns, speeds, turn limits, chain blocks and mana. Most functions find the dungeon's
 * row by id and fall back on a fixed value when there is none. The ordeal and personal boss
 * functions follow the same scheme on different tables.
 */
#include "data/rules/battles/battle_parameters.h"

#include "base/enums/battle/team_type.h"
#include "base/enums/modes/contents_type.h"
#include "content/rows/dungeon_rows.h"
#include "data/rules/battles/monster_pattern.h"
#include "data/rules/dungeons/content_tables.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/modes/towers.h"

namespace BMContents {

namespace {

// The usual count equals what a party of four would get at two blocks per member.
constexpr std::int32_t UsualChainMaxCount = 8;
constexpr std::int32_t UsualManaPerTurn = 2;
constexpr std::int32_t ChainBlocksPerMember = 2;

} // namespace

std::vector<std::int32_t> GetDungeonPassive(TeamType side, std::int32_t dungeonID)
{
    const auto dungeon = GetDungeonData(dungeonID);
    // Only the two fighting sides have a passive group; any other side gets an empty list, as does
    // an unknown dungeon.
    if (!dungeon || (side != TeamType::Ally && side != TeamType::Enermy))
        return {};
    // Here -1 stands for no group. When both sides lack one, the table need not be searched.
    if (dungeon->bonusUserPassiveGroup == -1 && dungeon->bonusMonsterPassiveGroup == -1)
        return {};

    // The player's allies take the user group, the enemies the monster group.
    const std::int32_t group = side == TeamType::Ally ? dungeon->bonusUserPassiveGroup : dungeon->bonusMonsterPassiveGroup;
    std::vector<std::int32_t> passives;
    for (const auto& row : Tables().dungeonPassive)
        if (row->groupID == group)
            passives.push_back(row->passiveID);
    return passives;
}

std::vector<Ref<MonsterPattern>> GetMonsterPatternCopyValue(std::int32_t patternID)
{
    std::vector<Ref<MonsterPattern>> copies;
    for (const auto& row : Tables().monsterPattern)
        if (row->monsterPatternID == patternID)
            copies.push_back(row->CopyValue());
    return copies;
}

float GetNormaSpeed()
{
    return Tables().dungeonSpeed.dungeonNormalSpeed;
}

float GetHighSpeed()
{
    return Tables().dungeonSpeed.dungeonHighSpeed;
}

std::int32_t GetDungeonLimitTurnValue(std::int32_t dungeonID)
{
    const auto dungeon = GetDungeonData(dungeonID);
    return dungeon ? dungeon->limitTurn : -1;
}

std::int32_t GetCheckLimitCount(std::int32_t dungeonID)
{
    const auto dungeon = GetDungeonData(dungeonID);
    // The battle ends one turn after the last allowed one: a limit of 20 gives 21, so turn 20 can
    // still be played.
    return dungeon ? dungeon->limitTurn + 1 : -1;
}

std::int32_t GetOrdealDungeonChainMaxCount(std::int32_t dungeonID)
{
    const auto ordeal = GetOrdealDungeonInfo(dungeonID);
    // The blocks grow with the party: a partyCount of 5 allows 10. A dungeon that is no ordeal
    // keeps the usual count.
    return ordeal ? ChainBlocksPerMember * ordeal->partyCount : UsualChainMaxCount;
}

std::int32_t GetOrdealDungeonChangeManaCount(std::int32_t dungeonID)
{
    const auto ordeal = GetOrdealDungeonInfo(dungeonID);
    return ordeal ? ordeal->turnChargeMana : UsualManaPerTurn;
}

std::int32_t GetPersonalBossChainMaxCount(std::int32_t dungeonID)
{
    const auto boss = GetPersonalBossInfo(dungeonID);
    return boss ? ChainBlocksPerMember * boss->partyCount : UsualChainMaxCount;
}

std::int32_t GetPersonalBossChangeManaCount(std::int32_t dungeonID)
{
    const auto boss = GetPersonalBossInfo(dungeonID);
    // The mana comes from the boss's row as it is and, unlike the chain blocks, does not depend on
    // the size of the party.
    return boss ? boss->turnChargeMana : UsualManaPerTurn;
}

bool IsPvpStyle(ContentsType type)
{
    // Defence and replay count as well as attack. A content type added to the enum is not PvP
    // until it is listed here.
    switch (type) {
    case ContentsType::PvP:
    case ContentsType::ArenaDefense:
    case ContentsType::ArenaAttack:
    case ContentsType::ArenaReplay:
    case ContentsType::PvPFriend:
    case ContentsType::WorldArena:
    case ContentsType::TagArenaDefense:
    case ContentsType::TagArenaAttack:
    case ContentsType::TagArenaReplay: return true;
    default: return false;
    }
}

} // namespace BMContents
