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

// None where nobody gave way, or where the player has put somebody since.
Ref<BRPartyInfo> SlotBefore(const BRPartyInfo& saved)
{
    const auto displaced = DisplacedHeroes().Find(Type3Key::GetKey(saved));
    return displaced && displaced->settled != saved.UnitUID ? displaced->slot : nullptr;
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
        const auto before = SlotBefore(*slot);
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

void KeepDisplaced(const DungeonData& dungeon, const PartySlots& sent)
{
    const auto limits = LimitsOf(dungeon);
    for (const auto& saved : BMUserInfo::GetPartyInfo(BMUserInfo::ConvertPartyInfo(dungeon.ModeType()))) {
        const auto key = Type3Key::GetKey(*saved);
        if (!Takes(limits, *saved)) {
            const auto own = FindBy(sent, &BRPartyInfo::SlotIndex, saved->SlotIndex);
            if (const auto displaced = DisplacedHeroes().Find(key); displaced && own)
                displaced->settled = own->UnitUID;
        } else if (!SlotBefore(*saved)) {
            DisplacedHeroes().Set(key, {saved, std::nullopt});
        }
    }
}
