/*
 * Deals what a turn starts with: slots and mana by the number of living units, then blocks for the
 * wait bars. Players' teams draw units through the battle mode until the bar is full, while
 * monsters get their blocks by pattern. The counters of a pattern lie in the pattern itself:
 * AddNPCPatternTurnCycle moves its cycle, and NPCCreateChain tests that and counts the uses.
 */
#include "battle/core/dealing.h"

#include "battle/core/battle.h"
#include "battle/core/battle_mode.h"
#include "battle/core/play_base_team.h"
#include "battle/steps/next_trun_sync.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/held_skills.h"
#include "battle/units/hp_change.h"
#include "data/player/records/br_unit_info_and_item.h"

namespace {

constexpr std::int32_t ManaPerUnit = 2;
constexpr std::int32_t ManaMissingAtStart = 2;
constexpr std::int32_t BlocksPerUnitAgainstWorldBoss = 2;
constexpr std::array DungeonsOfFixedMana{60040, 60050};

// The conditionType of a pattern is compared with these by number, so their order must not change.
enum PatternCondition { Always, HPAtMost, HPAtLeast, MateLives, MateIsDead };
constexpr std::int32_t GivesBlock = 0;
constexpr std::int32_t NoLimit = -1;

bool IsManaFixed(const Battle& battle)
{
    return std::ranges::count(DungeonsOfFixedMana, battle.dungeonID) > 0;
}

bool HasMate(const Battle& battle, const BasePlayUnit& monster, std::int32_t unitID, bool isDead)
{
    // The monster itself is not left out of the search, so its own ID can match too.
    return std::ranges::any_of(battle.unitScriptList, [&](const auto& unit) {
        return unit->team == monster.team && unit->unitInfo->ID == unitID && unit->IsDie() == isDead;
    });
}

bool CheckMonsterPattern(const Battle& battle, const MonsterPattern& pattern, const BasePlayUnit& monster)
{
    // A maxCount of 2 rules the pattern out after two uses. With a turnCycle of 3 it has to wait
    // until its cycle stands at 3.
    if ((pattern.maxCount != NoLimit && pattern.currentCount >= pattern.maxCount) || pattern.currentTurnCycle < pattern.turnCycle)
        return false;
    switch (pattern.conditionType) {
    case Always: return true;
    case HPAtMost: return monster.GetFillAmountHP() <= pattern.conditionValue;
    case HPAtLeast: return monster.GetFillAmountHP() >= pattern.conditionValue;
    // For the two mate conditions the value is a unit ID and not an amount of HP, hence the
    // truncation.
    case MateLives: return HasMate(battle, monster, Truncate(pattern.conditionValue), /*isDead=*/false);
    case MateIsDead: return HasMate(battle, monster, Truncate(pattern.conditionValue), /*isDead=*/true);
    default: return false;
    }
}

// The skill of the monster's block in this turn, or None. The choice is counted.
SkillSlot GetMonsterPattern(const Battle& battle, BasePlayUnit& monster)
{
    if (monster.pattern.empty())
        return SkillSlot::Chain1;

    MonsterPattern* chosen = nullptr;
    // On equal priority the later pattern wins: of 5, 7 and 7, all allowed, the third is chosen.
    for (const auto& pattern : monster.pattern)
        if ((!chosen || pattern->priority >= chosen->priority) && CheckMonsterPattern(battle, *pattern, monster))
            chosen = pattern.Get();
    if (!chosen)
        return SkillSlot::None;
    // Counted before the type is looked at, so a pattern that gives no block uses up its count as
    // well, and the monster goes without a block.
    if (chosen->maxCount != NoLimit)
        ++chosen->currentCount;
    if (chosen->patternType != GivesBlock)
        return SkillSlot::None;
    // patternValue counts from 1 and the slots from 0, so 1 means the slot numbered 0.
    if (chosen->patternValue >= 1 && chosen->patternValue <= ToInt(SkillSlot::ChainSkill) + 1)
        return static_cast<SkillSlot>(chosen->patternValue - 1);
    Log::WarningOnce(fmt::format("monster pattern {} names no skill", chosen->monsterPatternID));
    return SkillSlot::None;
}

} // namespace

void SetTeamInfo(Battle& battle)
{
    for (const auto& team : battle.teamInfo) {
        const auto living = battle.GetLiveUnitCount(team->team);
        team->ChainUseCount = living;
        if (battle.IsAlienWorldBoss()) {
            // Three living units give 6 blocks, and none still gives 2. Blocks above the new
            // number are then taken away, and adding the whole limit fills the mana up.
            team->ChainMaxCount = BlocksPerUnitAgainstWorldBoss * std::max(living, 1);
            battle.board.RemoveCountOverUnitChain(team->team, team->ChainMaxCount);
            team->ChangeMana(team->maxMana.Value());
        } else {
            team->maxMana.Set(ManaPerUnit * living);
            // Adding 0 only applies the new limit: when the fourth unit falls, the limit goes from
            // 8 to 6, and mana of 8 goes down with it.
            team->ChangeMana(0);
        }
    }
}

void SetInitMana(Battle& battle)
{
    // Needs the limit from SetTeamInfo. A team with 0 of 8 gets 6. This goes to the team directly,
    // so dungeons of fixed mana get their amount here too.
    for (const auto& team : battle.teamInfo)
        team->ChangeMana(team->maxMana.Value() - ManaMissingAtStart);
}

void ChangeMana(Battle& battle, UnitTeam team, std::int32_t mana, MultiPlayTeamChangeInfo* delta)
{
    if (const auto state = battle.GetBaseTeam(team); state && !IsManaFixed(battle))
        state->ChangeMana(mana, delta);
}

void CreateChains(Battle& battle, UnitTeam team, NextTrunSync& turn)
{
    const auto state = battle.GetBaseTeam(team);
    if (!state)
        return;
    // The bar is measured once and held then counts the deals: 5 blocks of 8 lead to three draws.
    for (auto held = std::ssize(battle.board.GetTeamControlChain(team)); held < state->ChainMaxCount; ++held) {
        const auto unit = battle.mode->GetControlRandomPosition(battle, *state);
        if (!unit)
            return;
        const bool isSpecial = CheckUseSpecialChain(*unit);
        // The SP are spent before the next draw, so that they pay for one special block and not
        // for two.
        if (isSpecial)
            SetSPCalc(*unit, 0, &turn.GetUnitTarget(*unit));
        battle.board.CreateChain(*unit, isSpecial ? SkillSlot::ChainSkill : SkillSlot::Chain1);
    }
}

void DealToAllTeams(Battle& battle, NextTrunSync& turn)
{
    // The blocks of the dead go first, so that their places are dealt again in this turn.
    battle.board.RemoveDieUnitChain();
    for (const auto& team : battle.teamInfo)
        CreateChains(battle, team->team, turn);
    battle.board.NextTurnCreatePlayChainList();
}

void AddNPCPatternTurnCycle(Battle& battle, NextTrunSync& turn)
{
    for (const auto& unit : battle.GetLiveUnit(TeamType::Enermy)) {
        // The cycle stands still until the unit's turns exceed waitTurn, as the increment is not
        // reached before. With a turnCycle of 2 it then runs from 0 through 1 and 2 back to 0.
        for (const auto& pattern : unit->pattern)
            if (unit->unitTurnCount > pattern->waitTurn && ++pattern->currentTurnCycle > pattern->turnCycle)
                pattern->currentTurnCycle = 0;
        // Only a delta with a new id brings its patterns to the other clients.
        if (!unit->pattern.empty())
            turn.GetUnitTarget(*unit).unitCalcChangeID = battle.unitCalcChangeID++;
    }
}

void NPCCreateChain(Battle& battle)
{
    for (const auto& team : battle.teamInfo) {
        if (team->teamType == TeamType::Ally)
            continue;
        for (const auto& unit : battle.GetControlLiveUnit(team->team))
            if (const auto skill = GetMonsterPattern(battle, *unit); skill != SkillSlot::None)
                battle.board.CreateChain(*unit, skill);
    }
}
