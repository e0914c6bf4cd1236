#pragma once

#include "base/enums/heroes/ecommander_skill_index.h"
#include "engine/core/ordered_map.h"
#include "engine/core/ref.h"

struct BRCommanderInfo;
struct BRCommanderSkillInfo;
struct CommanderInfo;
struct CommanderLvUpTableInfo;
struct CommanderPassiveLvUpInfo;
struct CommanderSkillGroupInfo;
struct CommanderSkillInfo;
struct CommanderTierUpTableInfo;

// The commanders, their levels, tiers and skills.
namespace BMCommander {

using SkillMap = OrderedMap<ECOMMANDER_SKILL_INDEX, Ref<CommanderSkillInfo>>;

inline constexpr std::string_view skinPath = "commander";

// By id.
std::vector<Ref<const CommanderInfo>> GetCommanderList();
Ref<const CommanderInfo> GetCommanderInfo(std::int32_t commanderID);

// These five answer -1 without a row.
std::int32_t GetCommanderNameID(std::int32_t commanderID);
std::int32_t GetCommanderMaxLevel(std::int32_t tier);

std::int32_t CommanderMaxTier();
// The cost of reaching that tier, level or passive level.
Ref<const CommanderTierUpTableInfo> GetCommanderTierUpTableInfo(std::int32_t tier);
Ref<const CommanderLvUpTableInfo> GetCommanderLevelupInfo(std::int32_t level);
Ref<const CommanderPassiveLvUpInfo> GetCommanderPassiveLvUpInfo(std::int32_t lvUpType, std::int32_t passiveLevel);
std::int32_t GetPassiveSkillMaxLevel(const BRCommanderSkillInfo& skill);

Ref<const CommanderSkillGroupInfo> GetCommanderSkillGroupInfo(std::int32_t skillGroupID);
// The commander's skills at its tier.
SkillMap GetCommanderSkillGroupInfo(const BRCommanderInfo& commander);
// Add an active skill, or a passive, with the ids of its texts.
void SetSkillDesc(ECOMMANDER_SKILL_INDEX index, std::int32_t skillID, bool on, SkillMap& skills);
void SetPassiveDesc(ECOMMANDER_SKILL_INDEX index, std::int32_t skillID, bool on, SkillMap& skills);

} // namespace BMCommander
