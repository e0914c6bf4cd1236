/*
 * Derives a scene card's level, worth, stats and skills from table rows, and decides what may be
 * fed to a card or worn by a hero. Level is not read from the card but found from its experience
 * and its item's grade, so the functions that need it go through GetSceneCardLevel first. Feeding
 * uses the same material value in the preview, GetNextSceneCard, and in the check,
 * CheckSceneCardLevelup. Equipping combines slot rules of its own with the shared
 * CheckUseCondition, whose result is turned into a card error.
 */
#include "data/rules/items/scene_cards.h"

#include "base/enums/battle/unit_skill_type.h"
#include "base/records/heroes/br_unit_equip_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "base/records/items/br_scene_card.h"
#include "content/rows/possessions/scene_card_rows.h"
#include "content/tables/row_search.h"
#include "data/rules/items/items.h"
#include "data/rules/items/tables.h"
#include "engine/core/numbers.h"

namespace BMUnit {

namespace {

constexpr std::int32_t AnySlot = -1;
// GetSceneCardLevel picks the highest level whose threshold is reached, so this reads as the top
// level as long as no threshold of the grade lies above it.
constexpr std::int32_t FullExperience = 9'999'999;
// Only a ceiling: an item with a lower maxSkillLevel keeps its own limit.
constexpr std::int32_t FullSkillGrade = 5;

// A column of a level's row; 0 without the row.
std::int32_t AtLevel(std::int32_t grade, std::int32_t level, std::int32_t SceneCardLevelInfo::* column)
{
    const auto row = itemTables->sceneCardLevelInfo.Get({grade, level});
    return row ? (*row).*column : 0;
}

// That column summed over the cards, each at its own level.
std::int64_t Total(const std::vector<Ref<BRSceneCard>>& cards, std::int32_t SceneCardLevelInfo::* column)
{
    // Summed in 64 bits, as many cards together may pass the 32-bit range. A card without an item
    // row adds nothing.
    std::int64_t sum = 0;
    for (const auto& card : cards)
        if (const auto item = ExpectedItemInfo(card->ID))
            sum += AtLevel(item->itemGrade, GetSceneCardLevel(item->itemGrade, card->EXP), column);
    return sum;
}

std::int64_t ExpGivenBy(const BRSceneCard& material, const ItemInfo& row)
{
    // A fixed part from the item row plus a part for the level already gained: a base of 50 and a
    // materialExp of 30 at its level give 80. The first operand is widened so that the sum cannot
    // overflow.
    return std::int64_t{row.baseMaterialValue} + GetSceneCardMaterialExp(row.itemGrade, GetSceneCardLevel(material));
}

Ref<const SceneCardLevelInfo> TopLevel(const BRSceneCard& card)
{
    // The top level belongs to the item, not to the grade, so two cards of one grade can end at
    // different rows of the same table.
    const auto item = GetItemInfo(card.ID);
    return item ? itemTables->sceneCardLevelInfo.Get({item->itemGrade, item->maxLevel}) : nullptr;
}

Ref<const SceneCardSkill> SkillOfKind(std::int32_t itemID, std::int32_t skillGrade, UnitSkillType kind)
{
    // GetSceneCardPassiveInfo returns the row whatever its kind, so the kind is compared here. One
    // row per item and skill grade means that a card offers either a passive or a special skill at
    // that grade.
    const auto skill = GetSceneCardPassiveInfo(itemID, skillGrade);
    return skill && skill->skillType == ToInt(kind) ? skill : nullptr;
}

// Only a card slot's key is a card's uid; an item id or an artifact's uid may be the same number.
bool WearsInAnotherSlot(const BRUnitInfo& hero, EItemType slot, std::int32_t cardID)
{
    return AnyOf(hero.vecEquipInfo, [&](const BRUnitEquipInfo& other) {
        const auto kind = static_cast<EItemType>(other.ItemType);
        // The slot being filled is skipped, so a copy already in it does not block the change.
        if (kind == slot || CheckItemRsourceType(kind) != ResourceType::SceneCard)
            return false;
        // The key leads to the worn card, but the comparison is by item ID: a second copy with
        // another UID is still refused.
        const auto worn = FindBy(hero.vecSceneCardInfo, &BRSceneCard::UID, other.ItemKey);
        return worn && worn->ID == cardID;
    });
}

BMError EquipError(UseConditionResult result)
{
    // There is no default, so an unknown hero and any value outside the enum both end at the
    // general error below.
    switch (result) {
    case UseConditionResult::Met: return BMError::None;
    case UseConditionResult::WrongGroup: return BMError::Error_CheckSceneCardEquipConditionFailUnitForce;
    case UseConditionResult::WrongRole: return BMError::Error_CheckSceneCardEquipConditionFailUnitClass;
    case UseConditionResult::GradeTooLow: return BMError::Error_CheckSceneCardEquipConditionFailUnitGrade;
    case UseConditionResult::WrongHero: return BMError::Error_CheckSceneCardEquipConditionFailUnitID;
    case UseConditionResult::WrongElement: return BMError::Error_CheckSceneCardEquipConditionFailElement;
    case UseConditionResult::UnknownHero: break;
    }
    return BMError::Error_CheckSceneCardEquipNoneInfo;
}

} // namespace

std::int32_t GetSceneCardLevel(std::int32_t grade, std::int32_t exp)
{
    std::int32_t level = 0;
    // Takes the highest level reached without relying on the order of the rows. With thresholds of
    // 0, 100 and 250 for levels 1 to 3, an exp of 180 gives level 2; with no threshold reached,
    // the result is 0.
    for (const auto& row : GroupOf(itemTables->sceneCardLevelsOfGrade, grade))
        if (row->enchantExp <= exp)
            level = std::max(level, row->level);
    return level;
}

std::int32_t GetSceneCardLevel(const BRSceneCard& card)
{
    const auto item = GetItemInfo(card.ID);
    return item ? GetSceneCardLevel(item->itemGrade, card.EXP) : 0;
}

std::int32_t GetSceneCardLevelUpExp(std::int32_t grade, std::int32_t level)
{
    // The threshold is stored on the row of the level it opens, hence level + 1. It is a total, so
    // callers must subtract the card's EXP to get what remains.
    return AtLevel(grade, level + 1, &SceneCardLevelInfo::enchantExp);
}

std::int32_t GetSceneCardLevelUpExp(const BRSceneCard& card)
{
    const auto item = GetItemInfo(card.ID);
    return item ? GetSceneCardLevelUpExp(item->itemGrade, GetSceneCardLevel(card)) : 0;
}

std::int32_t GetSceneCardMaterialExp(std::int32_t grade, std::int32_t level)
{
    return AtLevel(grade, level, &SceneCardLevelInfo::materialExp);
}

std::int32_t GetSceneCardLevelUpGold(const std::vector<Ref<BRSceneCard>>& materials)
{
    // The total is clamped to the 32-bit range here, whereas GetSellSceneCardPrice returns it in
    // full.
    return Saturate32(Total(materials, &SceneCardLevelInfo::gold));
}

std::int64_t GetSellSceneCardPrice(const std::vector<Ref<BRSceneCard>>& cards)
{
    return Total(cards, &SceneCardLevelInfo::SellGold);
}

Ref<BRSceneCard> FullyGrownSceneCard(std::int32_t itemID)
{
    const auto item = ExpectedItemInfo(itemID);
    // The UID is a fixed number and not that of a held card, so it must not be used to look one
    // up.
    return Ref<BRSceneCard>::Of({.UID = 1,
                                 .ID = itemID,
                                 .EXP = FullExperience,
                                 .SkillGrade = item ? std::min(FullSkillGrade, item->maxSkillLevel) : FullSkillGrade});
}

Ref<BRSceneCard> GetNextSceneCard(const BRSceneCard& card, const std::vector<Ref<BRSceneCard>>& materials)
{
    // Both sums run in 64 bits and are narrowed only at the end, so a long list of materials
    // cannot wrap around.
    std::int64_t exp = card.EXP;
    std::int64_t skillGrade = card.SkillGrade;
    for (const auto& material : materials) {
        // A material without an item row adds no experience here, while CheckSceneCardLevelup
        // rejects it with an error.
        if (const auto row = GetItemInfo(material->ID))
            exp += ExpGivenBy(*material, *row);
        if (material->ID == card.ID)
            skillGrade += material->SkillGrade;
    }
    const auto item = ExpectedItemInfo(card.ID);
    // Works on a copy, so the card passed in keeps its values and can be compared with the result.
    const auto next = Ref<BRSceneCard>::Make(card);
    next->EXP = Saturate32(exp);
    // The skill grade stops at the item's limit, but the experience above is not cut at the top
    // level's threshold. Without an item row the limit is unknown and the old skill grade stays.
    next->SkillGrade = item ? std::min(Saturate32(skillGrade), item->maxSkillLevel) : card.SkillGrade;
    return next;
}

bool CheckSceneCardMaxLevel(const BRSceneCard& card, std::int64_t addedExp)
{
    const auto top = Expected(TopLevel(card), "sceneCardLevelInfo", card.ID);
    // Without a top-level row the answer is false, so such a card never counts as full.
    return top && card.EXP + addedExp >= top->enchantExp;
}

bool CheckSceneCardEnhance(const BRSceneCard& card)
{
    const auto top = TopLevel(card);
    // The item row can be dereferenced unchecked because TopLevel finds a row only when the item
    // exists.
    return top && (card.EXP < top->enchantExp || card.SkillGrade < GetItemInfo(card.ID)->maxSkillLevel);
}

BMError CheckSceneCardLevelup(const BRSceneCard& target, const std::vector<Ref<BRSceneCard>>& chosen, const BRSceneCard& added)
{
    // An EquipUnitUID of -1 marks a card that no hero wears. Only the added card is tested, so
    // those in chosen are expected to have passed this already.
    if (added.EquipUnitUID != -1)
        return BMError::Error_CheckSceneCardLevelupEquip;
    const auto item = GetItemInfo(target.ID);
    if (!item)
        return BMError::Error_CheckUpgradeItemNoneUpgradeItemInfo;

    std::int64_t exp = 0;
    std::int64_t skillGrade = target.SkillGrade;
    for (const auto& material : chosen) {
        const auto row = GetItemInfo(material->ID);
        if (!row)
            return BMError::Error_CheckSceneCardLevelupNonePreMaterialInfo;
        exp += ExpGivenBy(*material, *row);
        if (material->ID == target.ID)
            ++skillGrade;
    }

    // Fullness is judged from the cards chosen so far, before the added one counts. Once the level
    // is full but the skill grade is not, only a duplicate still helps; in the reverse case a
    // duplicate earns a warning, as its skill grade would be lost. The other combinations pass.
    const bool levelFull = CheckSceneCardMaxLevel(target, exp);
    const bool skillFull = skillGrade >= item->maxSkillLevel;
    const bool duplicate = added.ID == target.ID;
    if (levelFull && !skillFull && !duplicate)
        return BMError::Error_CheckSceneCardMaxLevelOnlyDuplicateCard;
    if (skillFull && !levelFull && duplicate)
        return BMError::Warning_CheckSceneCardMaxSkillLevelAddDuplicateCard;
    return BMError::None;
}

BMError CheckSceneCardEquip(EItemType slot, const BRUnitInfo& hero, const BRSceneCard& card)
{
    // The order of the checks decides which error is reported when several apply: worn elsewhere,
    // same card in another slot, no row, wrong slot, then the hero's own conditions.
    if (card.EquipUnitUID != -1)
        return BMError::Error_CheckSceneCardEquipUsed;
    if (WearsInAnotherSlot(hero, slot, card.ID))
        return BMError::Error_CheckSceneCardEquipSameID;
    const auto item = GetItemInfo(card.ID);
    if (!item)
        return BMError::Error_CheckSceneCardEquipNoneInfo;
    if (item->slotCondition != AnySlot && item->slotCondition != ToInt(slot))
        return BMError::Error_CheckSceneCardEquipSlot;
    return EquipError(CheckUseCondition(hero.ID, hero.Grade, item->equipConditionType, item->equipConditionValue));
}

std::vector<StatEffect> GetSceneCardStat(std::int32_t itemID, std::int32_t level, bool golden)
{
    const auto& rows = GroupOf(itemTables->sceneCardStat, {itemID, level});
    std::vector<StatEffect> stats;
    stats.reserve(rows.size());
    // Drops rows whose stat_Type lies outside the ability types, from 0 up to but not including
    // Max. One row can yield several effects, so the result may be longer than the reserved size.
    for (const auto& row : rows)
        if (row->stat_Type >= 0 && row->stat_Type < ToInt(EUnitItemAbilityType::Max))
            std::ranges::copy(row->GetStatList(golden), std::back_inserter(stats));
    SortBy(stats, &StatEffect::stat_Type);
    return stats;
}

Ref<const SceneCardSkill> GetSceneCardSkillInfo(std::int32_t itemID, std::int32_t skillGrade)
{
    return SkillOfKind(itemID, skillGrade, UnitSkillType::PassiveSkill);
}

Ref<const SceneCardSkill> GetSceneCardPassiveInfo(std::int32_t itemID, std::int32_t skillGrade)
{
    return itemTables->sceneCardSkill.Get({itemID, skillGrade});
}

std::int32_t GetSceneCardPassveID(std::int32_t itemID, std::int32_t skillGrade)
{
    // Goes through the filtered lookup, so a special skill at this grade gives -1 here and its id
    // from GetSceneCardSpecialID.
    const auto skill = GetSceneCardSkillInfo(itemID, skillGrade);
    return skill ? skill->skillID : -1;
}

std::int32_t GetSceneCardSpecialID(std::int32_t itemID, std::int32_t skillGrade)
{
    const auto skill = SkillOfKind(itemID, skillGrade, UnitSkillType::SpecialSkill);
    return skill ? skill->skillID : -1;
}

std::vector<Ref<const SceneCardCreateUnitBonus>> GetSceneCardCreateUnitBonusItemList(std::int32_t unitID)
{
    return Filtered(itemTables->sceneCardCreateUnitBonus, [&](const auto& bonus) { return bonus.UnitID == unitID; });
}

} // namespace BMUnit
