/*
 * Answers questions about items from the loaded itemTables: row lookups, upgrade chains, slot
 * names, use conditions, upgrade costs, unique effects and open slots. The item lookups go through
 * GetItemInfo or ExpectedItemInfo, and a missing row leads to a fallback such as null, None or -1.
 * CheckUseCondition takes plain numbers instead of a row, so the unique effects of items and of
 * artifacts can share the one test.
 */
#include "data/rules/items/items.h"

#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_awaken_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/battle/skill_rows.h"
#include "content/rows/possessions/item_rows.h"
#include "content/rows/possessions/unit_info.h"
#include "content/tables/row_search.h"
#include "content/texts/bm_string.h"
#include "data/rules/costs.h"
#include "data/rules/heroes/awakening.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/heroes/passives.h"
#include "data/rules/items/merge_plan.h"
#include "data/rules/items/tables.h"
#include "engine/core/numbers.h"

namespace BMUnit {

namespace {

// Text IDs for BMString. Artifacts and scene cards share one, so their slots can't be told apart
// by the text.
constexpr std::int32_t WeaponSlotName = 1230;
constexpr std::int32_t ArmorSlotName = 1231;
constexpr std::int32_t GlovesSlotName = 1232;
constexpr std::int32_t BootsSlotName = 1233;
constexpr std::int32_t AccessoriesSlotName = 1234;
constexpr std::int32_t ArtifactOrCardSlotName = 1235;
constexpr std::int32_t RuneSlotName = 1236;

// The openType of a slot that an awakening node opens. Any other slot is always open.
constexpr std::int32_t OpensByAwakening = 0;

} // namespace

Ref<const ItemInfo> GetItemInfo(std::int32_t itemID)
{
    return itemTables->itemInfo.Get(itemID);
}

Ref<const ItemInfo> ExpectedItemInfo(std::int32_t itemID)
{
    // The table name and the ID go along to say which row was wanted; callers still have to check
    // for null.
    return Expected(GetItemInfo(itemID), "itemDef", itemID);
}

std::vector<Ref<const ItemInfo>> GetItemListFromItemType(EItemType type)
{
    return Filtered(itemTables->itemInfo, [&](const ItemInfo& item) { return item.itemType == type; });
}

std::vector<Ref<const ItemInfo>> GetItemGenealogy(std::int32_t itemID)
{
    std::vector<Ref<const ItemInfo>> chain;
    const auto item = ExpectedItemInfo(itemID);
    // The walk begins at StartItemID, not at the item asked about. If 101 becomes 102 and 102
    // becomes 103, and 103 has a StartItemID of 101, asking for 103 gives 101, 102, 103. A
    // StartItemID of -1 gives an empty list. The step reads chain.back(), so the body must either
    // push a row or break.
    for (std::int32_t next = item ? item->StartItemID : -1; next != -1; next = chain.back()->result_itemID) {
        // A faulty table may lead in a circle.
        const auto grade = ExpectedItemInfo(next);
        if (!grade || std::ranges::count(chain, grade) > 0)
            break;
        chain.push_back(grade);
    }
    return chain;
}

EItemType GetItemType(std::int32_t itemID)
{
    const auto item = GetItemInfo(itemID);
    return item ? item->itemType : EItemType::None;
}

std::int32_t GetItemFrameType(std::int32_t itemID)
{
    const auto item = GetItemInfo(itemID);
    return item ? item->viewColor : -1;
}

std::int32_t GetItemViewColor(std::int32_t itemID)
{
    const auto item = ExpectedItemInfo(itemID);
    return item ? item->viewColor : -1;
}

std::int32_t GetItemGrade(std::int32_t itemID)
{
    const auto item = GetItemInfo(itemID);
    // The number returned is viewStar; itemGrade is a separate field of the record.
    return item ? item->viewStar : -1;
}

ResourceType CheckItemRsourceType(EItemType type)
{
    switch (type) {
    case EItemType::Rune: return ResourceType::Rune;
    case EItemType::ArtifactWeapon:
    case EItemType::ArtifactArmor: return ResourceType::Artifact;
    case EItemType::SceneCardSlot1:
    case EItemType::SceneCardSlot2:
    case EItemType::SceneCardSlot3: return ResourceType::SceneCard;
    case EItemType::Accessory1:
    case EItemType::Accessory2:
    case EItemType::MaterialAccessory: return ResourceType::Accessory;
    case EItemType::Skin: return ResourceType::HeroSkin;
    default: return ResourceType::Item;
    }
}

std::string GetItemEquipTypeText(EItemType type)
{
    switch (type) {
    case EItemType::Weapon: return BMString::GetString(WeaponSlotName);
    case EItemType::Armor: return BMString::GetString(ArmorSlotName);
    case EItemType::Gloves: return BMString::GetString(GlovesSlotName);
    case EItemType::Boots: return BMString::GetString(BootsSlotName);
    case EItemType::Accessories: return BMString::GetString(AccessoriesSlotName);
    case EItemType::Rune: return BMString::GetString(RuneSlotName);
    case EItemType::ArtifactWeapon:
    case EItemType::ArtifactArmor:
    case EItemType::SceneCardSlot1:
    case EItemType::SceneCardSlot2:
    case EItemType::SceneCardSlot3: return BMString::GetString(ArtifactOrCardSlotName);
    default: return {};
    }
}

std::string GetItemEquipTypeText(std::int32_t itemID)
{
    return GetItemEquipTypeText(GetItemType(itemID));
}

UseConditionResult CheckUseCondition(std::int32_t unitID, std::int32_t grade, std::int32_t conditionType,
                                     std::int32_t conditionValue)
{
    using enum UseConditionResult;
    // The hero is looked up first, so an unknown unitID gives UnknownHero even where there is no
    // condition to meet.
    const auto hero = GetUnitInfo(unitID);
    if (!hero)
        return UnknownHero;
    switch (static_cast<UseCondition>(conditionType)) {
    case UseCondition::Group: return hero->GroupID == conditionValue ? Met : WrongGroup;
    case UseCondition::Role: return hero->RoleType == conditionValue ? Met : WrongRole;
    // The one case that uses the grade: with a conditionValue of 4, grade 3 gives GradeTooLow and
    // grade 4 gives Met.
    case UseCondition::MinGrade: return grade >= conditionValue ? Met : GradeTooLow;
    case UseCondition::Hero: return hero->UnitID == conditionValue ? Met : WrongHero;
    case UseCondition::Element: return hero->ElementID == conditionValue ? Met : WrongElement;
    }
    // A type that names no condition ends here, so an effect without one suits any known hero.
    return Met;
}

BMError CheckUpgradeItem(std::int32_t itemID, std::int32_t count, bool equipped)
{
    const auto item = GetItemInfo(itemID);
    // A result_itemID of -1 marks the end of an upgrade chain, with nothing to upgrade to.
    if (!item || item->result_itemID == -1)
        return BMError::Error_CheckUpgradeItemNoneUpgradeItemInfo;

    const auto [copies, further, gold, diamonds] = GetMergeCost(*item, count);
    // A worn piece takes the place of one copy per merge, so fewer are needed in stock: for a
    // count of 1 and a cost of 3 copies, 2 are enough.
    if (equipped && copies)
        copies->Value1 -= count;
    // The order of the checks decides which error is reported when several costs can't be paid.
    if (!CanPay(copies))
        return BMError::Error_CheckUpgradeItemResource3;
    if (!CanPay(further))
        return BMError::Error_CheckUpgradeItemResource6;
    if (!CanPay(gold))
        return BMError::Error_CheckUpgradeItemResource4;
    if (!CanPay(diamonds))
        return BMError::Error_CheckUpgradeItemResource5;
    return BMError::None;
}

Ref<const ItemUniqueEffectInfoTable> GetItemUniqueEffectInfo(std::int32_t itemID)
{
    const auto item = GetItemInfo(itemID);
    return item ? itemTables->itemUniqueEffect.Get(item->UniqueEffectID) : nullptr;
}

bool IsActiveExclusiveLookItemSpeicalEffect(std::int32_t itemID, std::int32_t unitID)
{
    const auto effect = Expected(GetItemUniqueEffectInfo(itemID), "UniqueEffect", itemID);
    // An effect bound to a role or a group doesn't count here, even if this hero meets it.
    return effect && static_cast<UseCondition>(effect->Unique_Type) == UseCondition::Hero && effect->Unique_Value == unitID;
}

std::vector<StatText> GetSpecialEffectStatDef(std::int32_t itemID)
{
    std::vector<StatText> lines;
    const auto effect = Expected(GetItemUniqueEffectInfo(itemID), "UniqueEffect", itemID);
    if (!effect)
        return lines;
    for (const StatEffect& stat : effect->GetStatList()) {
        // For PassiveSkill the effect is the ID of a passive and not an amount, so the line shows
        // the passive's description with an empty second text. A passive that isn't found gives no
        // line.
        if (stat.stat_Type != EUnitItemAbilityType::PassiveSkill)
            lines.push_back(GetFixStatDef(stat));
        else if (const auto passive = GetPassiveInfo(Truncate(stat.stat_Effect)))
            lines.push_back({BMString::GetString(passive->DescID), ""});
    }
    return lines;
}

bool CheckItemOpenSlot(EItemType slot, const BRUnitInfo& hero)
{
    const auto rule = itemTables->itemSlotOpenState.Get(slot);
    if (!rule || rule->openType != OpensByAwakening)
        return true;
    // Having the node in the list isn't enough; its state must be Active too.
    return std::ranges::any_of(hero.vecAwakenInfo, [&](const auto& entry) {
        return entry->AwakenID == rule->openValue && entry->State == AwakenState::Active;
    });
}

// Slots that one node opens share the text of the first of them.
std::int32_t GetItemOpenSlotDesc(EItemType slot)
{
    const auto rule = itemTables->itemSlotOpenState.Get(slot);
    if (!rule)
        return -1;
    // If two slots open by awakening with an openValue of 7, both get the desc of the one found
    // first, even where the other's own row holds a different desc.
    const auto first = FindFirst(itemTables->itemSlotOpenState, [&](const ItemSlotOpenState& other) {
        return other.openType == OpensByAwakening && other.openValue == rule->openValue;
    });
    return first ? first->desc : -1;
}

} // namespace BMUnit
