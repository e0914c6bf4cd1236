#include "widgets/team/own_party.h"

#include "base/record_lists.h"
#include "content/rows/dungeon_rows.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/rules/battles/slot_limits.h"
#include "data/rules/dungeons/dungeon_data.h"

namespace {

Managed<PartySlots> displaced;

bool IsSamePlace(const BRPartyInfo& a, const BRPartyInfo& b)
{
    return a.SlotType == b.SlotType && a.SlotIndex == b.SlotIndex;
}

} // namespace

PartySlots OwnParty(PartyType party)
{
    const PartySlots saved = BMUserInfo::GetPartyInfo(party);
    PartySlots own;
    for (const auto& slot : saved) {
        const auto before = FindFirst(*displaced, [&](const BRPartyInfo& one) { return IsSamePlace(one, *slot); });
        const bool comesBack =
            before && BMUserInfo::GetUnitInfo(before->UnitUID) && !FindBy(saved, &BRPartyInfo::UnitUID, before->UnitUID);
        own.push_back(comesBack ? before.Clone() : slot);
    }
    return own;
}

void KeepDisplaced(const DungeonData& dungeon)
{
    const PartyType party = BMUserInfo::ConvertPartyInfo(dungeon.ModeType());
    const auto limits = BMContents::GetSlotLimitInfo(dungeon.SlotLimitID());
    if (limits.empty())
        return void(std::erase_if(*displaced, [party](const auto& slot) { return slot->SlotType == ToInt(party); }));
    for (const auto& slot : BMUserInfo::GetPartyInfo(party))
        if (FindBy(limits, &SlotLimitInfo::SlotID, slot->SlotIndex) &&
            !AnyOf(*displaced, [&](const BRPartyInfo& one) { return IsSamePlace(one, *slot); }))
            displaced->push_back(slot);
}
