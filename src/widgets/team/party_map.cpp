#include "widgets/team/party_map.h"

#include "data/player/possessions/parties.h"

std::span<const EUnitPosition> PositionsOf(std::int32_t partyType)
{
    using enum EUnitPosition;
    static constexpr std::array All{EFront_1, EFront_2, EBack_1, EBack_2, EBack_3, EBack_4, EBack_5};
    switch (static_cast<PartyType>(partyType)) {
    case PartyType::WorldArena: return All;
    case PartyType::GuildDungeon: return std::span(All).first(6);
    case PartyType::HardDungeon:
    case PartyType::GuildWarsAttackPvp:
    case PartyType::GuildWarsAttackPve:
    case PartyType::GuildWarsDefense1:
    case PartyType::GuildWarsDefense2: return std::span(All).first(5);
    default: return std::span(All).first(4);
    }
}

PartySlots ChangedSlots(const PartySlots& slots)
{
    PartySlots changed;
    for (const auto& slot : slots) {
        const auto sent = slot->UnitUID == BaseHeroUID ? Ref<BRPartyInfo>::Of({slot->SlotType, slot->SlotIndex}) : slot.Clone();
        if (BMUserInfo::CheckPartyChange(*sent))
            changed.push_back(sent);
    }
    return changed;
}

bool HoldsHeroTwice(const PartySlots& slots)
{
    std::set<std::int64_t> seen;
    return std::ranges::any_of(slots, [&](const auto& slot) {
        return slot->UnitUID != NoHeroUID && slot->UnitUID != BaseHeroUID && !seen.insert(slot->UnitUID).second;
    });
}
