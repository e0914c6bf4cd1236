/*
 * Decides which values a step packet from another client may hold. PacketReader asks about an
 * enumerator before storing it, and about a record once its fields have been read. The record
 * arrives as a bare pointer with its Type, and the address of that Type picks the IsPossible
 * overload. A record type without an overload passes, so the rules here are exceptions to a
 * general yes.
 */
#include "battle/steps/packet_limits.h"

#include "battle/steps/step_payloads.h"
#include "content/rows/battle/passive_rows.h"

namespace {

// No battle counts this far, and what is counted on from here doesn't overflow.
constexpr std::int32_t MostCount = 1'000'000'000;
// Of the blocks in a bar, and of mana.
constexpr std::int32_t MostBlocks = 100;
constexpr std::size_t MostInList = MostBlocks;

bool AreCounts(std::initializer_list<std::int32_t> values, std::int32_t most = MostCount)
{
    // Both ends are included: with the usual limit 0 and 1,000,000,000 pass, while -1 fails.
    return std::ranges::all_of(values, [most](std::int32_t value) { return value >= 0 && value <= most; });
}

// One that changes no HP may have been made in the middle of a fatal hit.
bool IsPossible(const MultiPlayUnitChangeInfo& delta)
{
    return AreCounts({delta.unitDieCount, delta.unitLiveCount, delta.unitTurnCount, delta.unitCalcChangeID}) &&
           (delta.isChangeHP == ChangetHPType::None || delta.currentHP >= 0);
}

bool IsPossible(const MultiPlayUnitInfo& unit)
{
    return AreCounts({unit.waveTurn, unit.unitTurnCount, unit.unitDieCount, unit.unitLiveCount});
}

bool IsPossible(const UnitBuffPacket& buff)
{
    // These three may be negative, but the smallest of them stays over a billion above the lowest
    // int32, which leaves room to subtract.
    return AreCounts({buff.uidBuff}) && std::min({buff.Turn, buff.Count, buff.tickBuff}) >= -MostCount;
}

bool IsPossible(const UnitPassivePacket& passive)
{
    return AreCounts({passive.uidPassive, passive.passiveCount, passive.passiveChainCount, passive.passiveTurnCount});
}

bool IsPossible(const MonsterPattern& pattern)
{
    return std::max(pattern.currentTurnCycle, pattern.currentCount) <= MostCount &&
           std::min(pattern.currentTurnCycle, pattern.turnCycle) >= -MostCount;
}

bool IsPossible(const MultiPlayChainInfo& block)
{
    // An index runs from 0 to 99, to fit a bar of at most 100 blocks, and -1 passes too.
    return block.activeBarChainIndex >= -1 && block.activeBarChainIndex < MostBlocks;
}

bool IsPossible(const MultiPlayTeamChangeInfo& team)
{
    return AreCounts({team.ChainUseCount, team.currentMana, team.maxMana}, MostBlocks) &&
           team.controlSkillBlock.size() <= MostInList;
}

bool IsPossible(const MultiPlayTeamInfo& team)
{
    return AreCounts({team.ChainMaxCount, team.ChainUseCount, team.currentMana, team.maxMana}, MostBlocks) &&
           std::max(team.playSkillBlock.size(), team.controlSkillBlock.size()) <= MostInList;
}

bool IsPossible(const StartSyncAllInfo& start)
{
    return AreCounts(
        {start.changeManaCount, start.currentWave, start.currentTurn, start.currentEnemyDieCount, start.currentEnemyLiveCount});
}

bool IsPossible(const NextPlayChainSyncPacket& step)
{
    return step.actionSkillBlock.size() <= MostInList;
}

bool IsPossible(const NextTrunSyncPacket& turn)
{
    return AreCounts({turn.countTurn}) && turn.activeSkillSlot.size() <= MostInList;
}

bool IsPossible(const NextWaveSyncPacket& turnEnd)
{
    return AreCounts({turnEnd.currentWave, turnEnd.currentEnemyDieCount, turnEnd.currentEnemyLiveCount});
}

bool IsPossible(const EndGameSyncPacket& end)
{
    return end.dungeonClear >= -2 && end.dungeonClear <= 2;
}

bool IsPossible(const PlayerDealMetaPacket& deal)
{
    return AreCounts({deal.defCnt, deal.healCnt, deal.atkCnt});
}

template<class... Records> bool IsPossibleAs(const Type& type, const void* record)
{
    // A record is cast only to its own type: for any other the addresses differ, and || stops
    // before the cast. If no type in the list matches, each term is true and the record passes.
    return ((&type != &TypeOf<Records>::info || IsPossible(*static_cast<const Records*>(record))) && ...);
}

template<class... Enumerations> bool IsOneOf(const Type& type)
{
    // Comparing addresses is enough as long as each type has a single info object.
    return ((&type == &TypeOf<Enumerations>::info) || ...);
}

} // namespace

// There are three rules: some enumerations take any number, positions take a range, and the rest
// take only values that have a name.
bool IsPossibleEnumerator(const Type& enumeration, std::int32_t value)
{
    // These travel as the tables have them, and a value without a rule is skipped where it is used.
    if (IsOneOf<PassiveTargetType, PassiveActiveType, PassiveEffectType, PassiveEffectActionType, WarningAlramType>(enumeration))
        return true;
    // A monster may stand in a place that has no name.
    if (IsOneOf<EUnitPosition>(enumeration))
        return value >= ToInt(EUnitPosition::None) && value <= ToInt(EUnitPosition::EBack_5);
    // Looks for an exact match, so a number in a gap between two named values is refused as well.
    const auto& members = enumeration.names().members;
    return std::ranges::count(members, value, &EnumNames::Member::value) > 0;
}

bool IsPossibleRecord(const Type& type, const void* record)
{
    // A new overload of IsPossible has no effect until its type is added to this list.
    return IsPossibleAs<MultiPlayUnitChangeInfo, MultiPlayUnitInfo, UnitBuffPacket, UnitPassivePacket, MonsterPattern,
                        MultiPlayChainInfo, MultiPlayTeamChangeInfo, MultiPlayTeamInfo, StartSyncAllInfo, NextPlayChainSyncPacket,
                        NextTrunSyncPacket, NextWaveSyncPacket, EndGameSyncPacket, PlayerDealMetaPacket>(type, record);
}
