#pragma once

#include "base/enums/bm_error.h"
#include "base/enums/heroes/e_item_type.h"
#include "engine/core/ref.h"

struct BRSceneCard;
struct BRUnitInfo;
struct SceneCardCreateUnitBonus;
struct SceneCardSkill;
struct StatEffect;

// A card's level follows from its experience; duplicates raise its skill grade.
namespace BMUnit {

std::int32_t GetSceneCardLevel(std::int32_t grade, std::int32_t exp);
std::int32_t GetSceneCardLevel(const BRSceneCard& card);
// The total experience at which the next level is reached; 0 at the top.
std::int32_t GetSceneCardLevelUpExp(std::int32_t grade, std::int32_t level);
std::int32_t GetSceneCardLevelUpExp(const BRSceneCard& card);
// What a card of that level gives, and costs, as material.
std::int32_t GetSceneCardMaterialExp(std::int32_t grade, std::int32_t level);
std::int32_t GetSceneCardLevelUpGold(const std::vector<Ref<BRSceneCard>>& materials);
std::int64_t GetSellSceneCardPrice(const std::vector<Ref<BRSceneCard>>& cards);

// A card to look at, with the most experience and skill grade that it can have.
Ref<BRSceneCard> FullyGrownSceneCard(std::int32_t itemID);
// A copy of the card after absorbing the materials.
Ref<BRSceneCard> GetNextSceneCard(const BRSceneCard& card, const std::vector<Ref<BRSceneCard>>& materials);
// Whether the added experience takes the card to its top level.
bool CheckSceneCardMaxLevel(const BRSceneCard& card, std::int64_t addedExp);
// Whether its level or its skill grade can still rise.
bool CheckSceneCardEnhance(const BRSceneCard& card);
// Whether one more material may join those chosen.
BMError CheckSceneCardLevelup(const BRSceneCard& target, const std::vector<Ref<BRSceneCard>>& chosen, const BRSceneCard& added);
BMError CheckSceneCardEquip(EItemType slot, const BRUnitInfo& hero, const BRSceneCard& card);

std::vector<StatEffect> GetSceneCardStat(std::int32_t itemID, std::int32_t level, bool golden);
// The skill row only when it is a passive; the skill row of any kind.
Ref<const SceneCardSkill> GetSceneCardSkillInfo(std::int32_t itemID, std::int32_t skillGrade);
Ref<const SceneCardSkill> GetSceneCardPassiveInfo(std::int32_t itemID, std::int32_t skillGrade);
// The id of the card's passive, or of its special skill; -1 when it has none of that kind.
std::int32_t GetSceneCardPassveID(std::int32_t itemID, std::int32_t skillGrade);
std::int32_t GetSceneCardSpecialID(std::int32_t itemID, std::int32_t skillGrade);

// The cards that become likelier when a card is made from this hero's pieces.
std::vector<Ref<const SceneCardCreateUnitBonus>> GetSceneCardCreateUnitBonusItemList(std::int32_t unitID);

} // namespace BMUnit
