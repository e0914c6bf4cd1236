#pragma once

#include "content/rows/rows.h"
#include "engine/core/ref.h"

struct BRUnitInfo;
struct BRUnitInfoAndItem;
struct SlotLimitInfo;

// What a dungeon's rule says about the hero in one party position.
struct SlotVerdict {
    bool rejected = false;           // the hero is not accepted as it is
    Ref<BRUnitInfoAndItem> baseUnit; // the dungeon's own hero, if the position has a fixed one
};

// Party positions that take only one hero, or only heroes of one group. The hero asked about may be none.
namespace BMContents {

// The id of a dungeon's rule set; -1 for an unknown dungeon.
std::int32_t GetLimitSlotID(std::int32_t dungeonID);
Rows<SlotLimitInfo> GetSlotLimitInfo(std::int32_t ruleSetID);
// A new record of the hero that a fixed-hero rule supplies.
Ref<BRUnitInfoAndItem> GetLimitSlotBaseUnit(const SlotLimitInfo& rule);

// Rejects another hero, and the right one while it is weaker than the supplied one.
SlotVerdict CheckUnitLimitSlot(const SlotLimitInfo& rule, const Ref<BRUnitInfoAndItem>& hero);
// True if the hero is of another group or of too low a grade.
bool CheckGroupLimitSlot(const SlotLimitInfo& rule, const Ref<const BRUnitInfo>& hero);

// The rule of a position (an EUnitPosition) that a dungeon reserves for a group; none where it doesn't. And what it asks for, as
// "Zircon, 2★+"; empty without one.
Ref<const SlotLimitInfo> GetGroupLimit(std::int32_t dungeonID, std::int32_t slot);
std::string GetGroupLimitText(std::int32_t dungeonID, std::int32_t slot);
// The first of these rules that reserves a position for heroes such as this one.
Ref<const SlotLimitInfo> GetGroupLimitFor(std::int32_t ruleSetID, const Ref<const BRUnitInfo>& hero);

// One rule, or the rule set of a dungeon, against a position (an EUnitPosition).
SlotVerdict CheckLimitSlot(const Ref<const SlotLimitInfo>& rule, std::int32_t slot, const Ref<BRUnitInfoAndItem>& hero);
SlotVerdict CheckLimitSlot(std::int32_t dungeonID, std::int32_t slot, const Ref<BRUnitInfoAndItem>& hero);

} // namespace BMContents
