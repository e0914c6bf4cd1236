#include "widgets/team/own_party.h"

#include "base/record_lists.h"
#include "content/rows/dungeon_rows.h"
#include "data/player/possessions/displaced_heroes.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/rules/battles/slot_limits.h"
#include "data/rules/dungeons/dungeon_data.h"

using BMUserInfo::DisplacedHeroes;

namespace {

bool IsSamePlace(const BRPartyInfo& a, const BRPartyInfo& b)
{
    return a.SlotType == b.SlotType && a.SlotIndex == b.SlotIndex;
}

Rows<SlotLimitInfo> LimitsOf(const DungeonData& dungeon)
{
    return BMContents::GetSlotLimitInfo(dungeon.SlotLimitID());
}

bool Takes(const Rows<SlotLimitInfo>& limits, const BRPartyInfo& slot)
{
    return bool(FindBy(limits, &SlotLimitInfo::SlotID, slot.SlotIndex));
}

} // namespace

PartySlots OwnParty(PartyType party)
{
    const PartySlots saved = BMUserInfo::GetPartyInfo(party);
    PartySlots own;
    for (const auto& slot : saved) {
        const auto before = FindFirst(DisplacedHeroes(), [&](const BRPartyInfo& one) { return IsSamePlace(one, *slot); });
        const bool comesBack =
            before && BMUserInfo::GetUnitInfo(before->UnitUID) && !FindBy(saved, &BRPartyInfo::UnitUID, before->UnitUID);
        own.push_back(comesBack ? before.Clone() : slot);
    }
    return own;
}

PartySlots OwnPartyFor(const DungeonData& dungeon)
{
    const PartyType party = BMUserInfo::ConvertPartyInfo(dungeon.ModeType());
    const auto limits = LimitsOf(dungeon);
    const PartySlots saved = BMUserInfo::GetPartyInfo(party);
    PartySlots own = OwnParty(party);
    for (std::size_t i = 0; i < own.size(); ++i)
        if (Takes(limits, *saved[i]))
            own[i] = saved[i];
    return own;
}

void KeepDisplaced(const DungeonData& dungeon)
{
    PartySlots& displaced = DisplacedHeroes();
    const PartyType party = BMUserInfo::ConvertPartyInfo(dungeon.ModeType());
    const auto limits = LimitsOf(dungeon);
    std::erase_if(displaced, [&](const auto& slot) { return slot->SlotType == ToInt(party) && !Takes(limits, *slot); });
    for (const auto& slot : BMUserInfo::GetPartyInfo(party))
        if (Takes(limits, *slot) && !AnyOf(displaced, [&](const BRPartyInfo& one) { return IsSamePlace(one, *slot); }))
            displaced.push_back(slot);
}
