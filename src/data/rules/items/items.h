#pragma once

#include "base/enums/bm_error.h"
#include "base/enums/heroes/e_item_type.h"
#include "base/enums/rewards/resource_type.h"
#include "data/rules/heroes/looks/stat_texts.h"
#include "engine/core/ref.h"

struct BRUnitInfo;
struct ItemInfo;
struct ItemUniqueEffectInfoTable;

// What a use condition asks of a hero: the values of equipConditionType and Unique_Type. Any other is no condition.
enum class UseCondition : std::int32_t { Group = 1, Role = 2, MinGrade = 3, Hero = 4, Element = 5 };

// Why a hero fails a use condition.
enum class UseConditionResult : std::int32_t {
    Met = 0,
    UnknownHero = -1,
    WrongGroup = -2,
    WrongRole = -3,
    GradeTooLow = -4,
    WrongHero = -5,
    WrongElement = -6,
};

// What holds for items of every kind.
namespace BMUnit {

Ref<const ItemInfo> GetItemInfo(std::int32_t itemID);
// The same for a rule that cannot do without the row: its absence is logged.
Ref<const ItemInfo> ExpectedItemInfo(std::int32_t itemID);
std::vector<Ref<const ItemInfo>> GetItemListFromItemType(EItemType type);
// Every grade of the item, from the first to the last.
std::vector<Ref<const ItemInfo>> GetItemGenealogy(std::int32_t itemID);

// The item's kind, which is also its slot; None without a row.
EItemType GetItemType(std::int32_t itemID);
// The colour of the item's frame (twice), and the grade that its cell shows; -1 without a row.
std::int32_t GetItemFrameType(std::int32_t itemID);
std::int32_t GetItemViewColor(std::int32_t itemID);
std::int32_t GetItemGrade(std::int32_t itemID);
// The kind of resource under which the player holds items of that kind.
ResourceType CheckItemRsourceType(EItemType type);
// The name of the slot.
std::string GetItemEquipTypeText(EItemType type);
std::string GetItemEquipTypeText(std::int32_t itemID);

UseConditionResult CheckUseCondition(std::int32_t unitID, std::int32_t grade, std::int32_t conditionType,
                                     std::int32_t conditionValue);
// Whether the player can pay for `count` upgrades. A piece that is worn counts as material.
BMError CheckUpgradeItem(std::int32_t itemID, std::int32_t count, bool equipped);

Ref<const ItemUniqueEffectInfoTable> GetItemUniqueEffectInfo(std::int32_t itemID);
// Whether the item's unique effect is made for this very hero, and the lines that describe it.
bool IsActiveExclusiveLookItemSpeicalEffect(std::int32_t itemID, std::int32_t unitID);
std::vector<StatText> GetSpecialEffectStatDef(std::int32_t itemID);

bool CheckItemOpenSlot(EItemType slot, const BRUnitInfo& hero);
// The string id of the text that says how the slot opens; -1 when there is none.
std::int32_t GetItemOpenSlotDesc(EItemType slot);

} // namespace BMUnit
