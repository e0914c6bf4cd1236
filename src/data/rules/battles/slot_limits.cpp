/*
 * Decides whether a hero may take a party position that a dungeon restricts. A dungeon id leads to
 * a rule set id, that to its rows, and the row of the position picks the check by its SlotType:
 * one fixed hero, or a hero group with a minimum grade. SlotVal1 and SlotVal2 mean different
 * things for the two types, so the type has to be known before either check reads them.
 */
#include "data/rules/battles/slot_limits.h"

#include "base/records/heroes/br_awaken_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/dungeon_rows.h"
#include "content/tables/row_search.h"
#include "content/texts/bm_string.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/dungeons/content_tables.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/heroes/looks/display_names.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/heroes/total_power.h"
#include "data/rules/items/common_item_info.h"
#include "engine/core/format.h"

namespace BMContents {

namespace {

constexpr std::int32_t FixedHeroRule = 1;
constexpr std::int32_t HeroGroupRule = 2;

} // namespace

std::int32_t GetLimitSlotID(std::int32_t dungeonID)
{
    const auto dungeon = GetDungeonData(dungeonID);
    return dungeon ? dungeon->slotLimitInfo : -1;
}

Rows<SlotLimitInfo> GetSlotLimitInfo(std::int32_t ruleSetID)
{
    return Filtered(Tables().slotLimitInfo, [&](const auto& rule) { return rule.ID == ruleSetID; });
}

Ref<BRUnitInfoAndItem> GetLimitSlotBaseUnit(const SlotLimitInfo& rule)
{
    auto hero = Ref<BRUnitInfoAndItem>::Make();
    hero->UID = ToInt(BRUnitInfo::ETYPE::TEMP);
    hero->ID = rule.SlotVal1;
    hero->Level = rule.SlotVal2;
    hero->Tier = rule.SlotVal3;
    // In these columns -1 means none: no item, the record's default grade, no awakening. Nodes 5,
    // -1 and 7 give two entries, both with State 1.
    if (rule.SlotVal4 != -1)
        hero->itemList.push_back(CommonItemInfo::GetCopyInfo(rule.SlotVal4));
    if (rule.slotUseGrade != -1)
        hero->Grade = rule.slotUseGrade;
    for (const std::int32_t node : {rule.slotUseAwake1, rule.slotUseAwake2, rule.slotUseAwake3})
        if (node != -1)
            hero->vecAwakenInfo.push_back(Ref<BRAwakenInfo>::Of({.AwakenID = node, .State = 1}));
    return hero;
}

SlotVerdict CheckUnitLimitSlot(const SlotLimitInfo& rule, const Ref<BRUnitInfoAndItem>& hero)
{
    const auto supplied = GetLimitSlotBaseUnit(rule);
    // Without a hero only the power comparison decides. The right hero passes on equal power: 500
    // against a supplied 500 is accepted, 499 is not.
    const bool isAnotherHero = hero && hero->ID != supplied->ID;
    return {isAnotherHero || BMUnit::GetTotalPower(hero) < BMUnit::GetTotalPower(supplied), supplied};
}

bool CheckGroupLimitSlot(const SlotLimitInfo& rule, const Ref<const BRUnitInfo>& hero)
{
    // An empty position breaks no group rule. With SlotVal1 4 and SlotVal2 2, a hero of group 4
    // and grade 2 passes, while grade 1 or group 3 does not.
    return hero && (BMUnit::GetUnitGroup(hero->ID) != rule.SlotVal1 || hero->Grade < rule.SlotVal2);
}

Ref<const SlotLimitInfo> GetGroupLimit(std::int32_t dungeonID, std::int32_t slot)
{
    const auto rules = GetSlotLimitInfo(GetLimitSlotID(dungeonID));
    const auto rule = FindBy(rules, &SlotLimitInfo::SlotID, slot);
    return rule && rule->SlotType == HeroGroupRule ? rule : nullptr;
}

std::string GetGroupLimitText(std::int32_t dungeonID, std::int32_t slot)
{
    const auto rule = GetGroupLimit(dungeonID, slot);
    if (!rule)
        return {};
    return Format(BMString::GetString("team.groupLimit"_text), BMUnit::GetUnitGroupName(rule->SlotVal1),
                  BMUnit::GetUnitGradeName(rule->SlotVal2));
}

Ref<const SlotLimitInfo> GetGroupLimitFor(std::int32_t ruleSetID, const Ref<const BRUnitInfo>& hero)
{
    return FindFirst(GetSlotLimitInfo(ruleSetID), [&](const SlotLimitInfo& rule) {
        // The null test is needed because CheckGroupLimitSlot answers false for no hero, and its
        // negation would make every group rule fit.
        return hero && rule.SlotType == HeroGroupRule && !CheckGroupLimitSlot(rule, hero);
    });
}

SlotVerdict CheckLimitSlot(const Ref<const SlotLimitInfo>& rule, std::int32_t slot, const Ref<BRUnitInfoAndItem>& hero)
{
    // A rule speaks for its own slot alone; elsewhere the default verdict accepts the hero and
    // carries no baseUnit.
    if (!rule || rule->SlotID != slot)
        return {};
    if (rule->SlotType == FixedHeroRule)
        return CheckUnitLimitSlot(*rule, hero);
    // A SlotType other than these two rejects nobody.
    return {.rejected = rule->SlotType == HeroGroupRule && CheckGroupLimitSlot(*rule, hero)};
}

SlotVerdict CheckLimitSlot(std::int32_t dungeonID, std::int32_t slot, const Ref<BRUnitInfoAndItem>& hero)
{
    const auto rules = GetSlotLimitInfo(GetLimitSlotID(dungeonID));
    return CheckLimitSlot(FindBy(rules, &SlotLimitInfo::SlotID, slot), slot, hero);
}

} // namespace BMContents
