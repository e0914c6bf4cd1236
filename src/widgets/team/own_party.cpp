#include "widgets/team/own_party.h"

#include "base/record_lists.h"
#include "content/rows/dungeon_rows.h"
#include "data/player/possessions/displaced_heroes.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_unit_info_and_item.h"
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

// -1 for nobody.
std::int32_t HeroIn(const BRPartyInfo& slot)
{
    const auto hero = BMUserInfo::GetUnitInfo(slot.UnitUID);
    return hero ? hero->ID : -1;
}

// The place itself, or the hero in it: one whom the dungeon lends elsewhere leaves his own place.
bool Takes(const Rows<SlotLimitInfo>& limits, const BRPartyInfo& slot)
{
    return std::ranges::any_of(limits, [&](const auto& rule) {
        const auto lent = BMContents::CheckLimitSlot(rule, rule->SlotID, nullptr).baseUnit;
        return rule->SlotID == slot.SlotIndex || (lent && lent->ID == HeroIn(slot));
    });
}

// Whom the dungeon ahead takes stays away, and so does who stands elsewhere by now.
PartySlots Restored(PartyType party, const Rows<SlotLimitInfo>& limits)
{
    const PartySlots saved = BMUserInfo::GetPartyInfo(party);
    PartySlots own;
    for (const auto& slot : saved) {
        const auto before = SlotBefore(*slot);
        const bool comesBack = before && HeroIn(*before) != -1 && !Takes(limits, *before);
        own.push_back(comesBack ? before.Clone() : slot);
    }
    for (std::size_t i = 0; i < own.size();) {
        const auto isSame = [hero = HeroIn(*own[i])](const auto& slot) { return HeroIn(*slot) == hero; };
        const bool isTwice = own[i] != saved[i] && std::ranges::count_if(own, isSame) > 1;
        if (isTwice)
            own[i] = saved[i];
        i = isTwice ? 0 : i + 1;
    }
    return own;
}

} // namespace

PartySlots OwnParty(PartyType party)
{
    return Restored(party, {});
}

PartySlots OwnPartyFor(const DungeonData& dungeon)
{
    return Restored(BMUserInfo::ConvertPartyInfo(dungeon.ModeType()), LimitsOf(dungeon));
}

void KeepDisplaced(const DungeonData& dungeon, const PartySlots& sent)
{
    const auto limits = LimitsOf(dungeon);
    for (const auto& saved : BMUserInfo::GetPartyInfo(BMUserInfo::ConvertPartyInfo(dungeon.ModeType()))) {
        const auto key = Type3Key::GetKey(*saved);
        const auto before = SlotBefore(*saved);
        if (!Takes(limits, before ? *before : *saved)) {
            const auto own = FindBy(sent, &BRPartyInfo::SlotIndex, saved->SlotIndex);
            if (const auto displaced = DisplacedHeroes().Find(key); displaced && own)
                displaced->settled = own->UnitUID;
        } else if (!before) {
            DisplacedHeroes().Set(key, {saved, std::nullopt});
        }
    }
}
