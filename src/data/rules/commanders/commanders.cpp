/*
 * Reads the commander tables by key and puts together the skills that a commander has at its tier.
 * That goes in steps: the commander's row, the group id for the tier, the group's row, then one
 * entry per skill index with the text ids of the active skill or passive. Row lookups give null
 * when there is no row; functions that return a number turn that into -1 or 0, and the commander
 * checks compare against those values.
 */
#include "data/rules/commanders/commanders.h"

#include "base/records/heroes/br_commander_info.h"
#include "base/records/heroes/br_commander_skill_info.h"
#include "content/rows/battle/skill_rows.h"
#include "content/rows/possessions/commander_rows.h"
#include "content/tables/row_search.h"
#include "data/rules/commanders/tables.h"
#include "data/rules/heroes/passives.h"
#include "data/rules/heroes/skills.h"
#include "engine/core/sort.h"

namespace BMCommander {

namespace {

std::int32_t Column(std::int32_t commanderID, std::int32_t CommanderInfo::* column)
{
    const auto row = GetCommanderInfo(commanderID);
    return row ? (*row).*column : -1;
}

std::int32_t SkillGroupAtTier(const CommanderInfo& row, std::int32_t tier)
{
    switch (tier) {
    case 1: return row.Skill_1_Tier;
    case 2: return row.Skill_2_Tier;
    case 3: return row.Skill_3_Tier;
    // Tiers outside 1 to 3 have no column. The -1 goes into the group lookup as an id, and if that
    // finds no row the skill map stays empty.
    default: return -1;
    }
}

// `texts` is the row of an active skill or of a passive, and may be none.
template<class Texts> Ref<CommanderSkillInfo> Describe(std::int32_t skillID, bool on, const Ref<const Texts>& texts)
{
    // A skill keeps its entry even when its text row is missing; both text ids are then 0.
    return Ref<CommanderSkillInfo>::Of({skillID, on, texts ? texts->NameID : 0, texts ? texts->DescID : 0});
}

} // namespace

std::vector<Ref<const CommanderInfo>> GetCommanderList()
{
    auto commanders = commanderTables->commanderInfo.Values();
    SortBy(commanders, [](const auto& commander) { return commander->CommanderID; });
    return commanders;
}

Ref<const CommanderInfo> GetCommanderInfo(std::int32_t commanderID)
{
    return commanderTables->commanderInfo.Get(commanderID);
}

std::int32_t GetCommanderNameID(std::int32_t commanderID)
{
    return Column(commanderID, &CommanderInfo::NameID);
}

std::int32_t GetCommanderMaxLevel(std::int32_t tier)
{
    const auto row = GetCommanderTierUpTableInfo(tier);
    return row ? row->MaxLv : -1;
}

std::int32_t CommanderMaxTier()
{
    // The highest key counts, not the number of rows, so tiers 1, 2 and 4 give 4. An empty table
    // gives 0.
    std::int32_t highest = 0;
    for (const auto& [tier, row] : commanderTables->tierUpTableInfo)
        highest = std::max(highest, tier);
    return highest;
}

Ref<const CommanderTierUpTableInfo> GetCommanderTierUpTableInfo(std::int32_t tier)
{
    return commanderTables->tierUpTableInfo.Get(tier);
}

Ref<const CommanderLvUpTableInfo> GetCommanderLevelupInfo(std::int32_t level)
{
    return commanderTables->lvUpTableInfo.Get(level);
}

Ref<const CommanderPassiveLvUpInfo> GetCommanderPassiveLvUpInfo(std::int32_t lvUpType, std::int32_t passiveLevel)
{
    return commanderTables->passiveLvUpInfo.Get({lvUpType, passiveLevel});
}

std::int32_t GetPassiveSkillMaxLevel(const BRCommanderSkillInfo& skill)
{
    // The rows are keyed by type and level together, so finding the top level takes a scan: levels
    // 2, 3 and 4 of the passive's type give 4. The result stays 0 for an unknown passive or a type
    // without rows.
    std::int32_t highest = 0;
    if (const auto passive = BMUnit::GetPassiveInfo(skill.ID))
        for (const auto& [key, row] : commanderTables->passiveLvUpInfo)
            if (row->LvUpType == passive->LvUpType)
                highest = std::max(highest, row->PassiveLv);
    return highest;
}

Ref<const CommanderSkillGroupInfo> GetCommanderSkillGroupInfo(std::int32_t skillGroupID)
{
    return commanderTables->skillGroupInfo.Get(skillGroupID);
}

SkillMap GetCommanderSkillGroupInfo(const BRCommanderInfo& commander)
{
    SkillMap skills;
    const auto row = Expected(GetCommanderInfo(commander.ID), "CommanderList", commander.ID);
    const auto group = row ? GetCommanderSkillGroupInfo(SkillGroupAtTier(*row, commander.Tier)) : nullptr;
    if (!group)
        return skills;

    using enum ECOMMANDER_SKILL_INDEX;
    // The active skill and the first passive are on whenever the group exists, while the group's
    // row switches the other two. A passive that is off still gets its entry, so its texts can be
    // shown.
    SetSkillDesc(ACTIVE_SKILL, group->Active_Skill_ID, true, skills);
    SetPassiveDesc(PASSIVE_SKILL1, group->Passive_Skill_ID_1, true, skills);
    SetPassiveDesc(PASSIVE_SKILL2, group->Passive_Skill_ID_2, group->Passive_Skill_ON_2 != 0, skills);
    SetPassiveDesc(PASSIVE_SKILL3, group->Passive_Skill_ID_3, group->Passive_Skill_ON_3 != 0, skills);
    return skills;
}

void SetSkillDesc(ECOMMANDER_SKILL_INDEX index, std::int32_t skillID, bool on, SkillMap& skills)
{
    // Active skills and passives are looked up by different functions, so an id has to go to the
    // matching setter to get its own texts.
    skills.Set(index, Describe(skillID, on, BMUnit::GetActiveSkillInfo(skillID)));
}

void SetPassiveDesc(ECOMMANDER_SKILL_INDEX index, std::int32_t skillID, bool on, SkillMap& skills)
{
    skills.Set(index, Describe(skillID, on, BMUnit::GetPassiveInfo(skillID)));
}

} // namespace BMCommander
