#pragma once

#include "base/enums/battle/team_type.h"
#include "base/enums/modes/contents_type.h"
#include "engine/core/ref.h"

struct MonsterPattern;

// What a battle takes from the content tables.
namespace BMContents {

// The passives that a dungeon gives to one side.
std::vector<std::int32_t> GetDungeonPassive(TeamType side, std::int32_t dungeonID);
// Copies of a pattern's rows, for one monster to count on.
std::vector<Ref<MonsterPattern>> GetMonsterPatternCopyValue(std::int32_t patternID);

// The two time scales between which the speed button switches.
float GetNormaSpeed();
float GetHighSpeed();

// The turn limit to show, and the turn count at which the battle ends; -1 for an unknown dungeon.
// A dungeon without a limit gives -1 and 0, a count that no turn has.
std::int32_t GetDungeonLimitTurnValue(std::int32_t dungeonID);
std::int32_t GetCheckLimitCount(std::int32_t dungeonID);

// The most chain blocks that a side holds, and the mana that it gains each turn. Other dungeons have the usual 8 and 2.
std::int32_t GetOrdealDungeonChainMaxCount(std::int32_t dungeonID);
std::int32_t GetOrdealDungeonChangeManaCount(std::int32_t dungeonID);
std::int32_t GetPersonalBossChainMaxCount(std::int32_t dungeonID);
std::int32_t GetPersonalBossChangeManaCount(std::int32_t dungeonID);

// Whether players' teams meet each other in this content. Guild wars do not count.
bool IsPvpStyle(ContentsType type);

} // namespace BMContents
