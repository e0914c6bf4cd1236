/*
 * Finds the selected tag arena opponent and the heroes in its parties, and moves the selection
 * sideways. The selection is an account ID, not a pointer or an index, so each call looks it up
 * anew in userTagArenaMatchUser by the ArenaOffer rules.
 */
#include "data/player/modes/tag_arena_info.h"

#include "base/record_lists.h"
#include "base/records/arenas/br_arena_info.h"
#include "base/records/arenas/br_arena_match_user.h"
#include "base/records/arenas/br_ranking_info.h"
#include "base/records/heroes/br_party_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/modes/arena_offer.h"
#include "data/rules/arenas/tag_arena_teams.h"

TagArenaInfo::TagArenaInfo() : userTagPVPRankInfo(Ref<BRRankingInfo>::Make()), userArenaInfo(Ref<BRArenaInfo>::Make()) {}

Ref<BRArenaMatchUser> TagArenaInfo::GetCurrentTagPvPMatchUserInfo() const
{
    return ArenaOffer::Selected(userTagArenaMatchUser, selectTagArenaMatchUserUID.Value());
}

Ref<BRUnitInfo> TagArenaInfo::GetCurrentTagArenaMatchUserPartyInfo(std::int32_t partyType, EUnitPosition position) const
{
    const auto opponent = GetCurrentTagPvPMatchUserInfo();
    if (!opponent)
        return nullptr;
    // Party and position lead to a slot, and the slot's UnitUID then leads to the hero in the
    // opponent's own list.
    const auto slot = FindFirst(opponent->vceUnitPartyInfo, [=](const BRPartyInfo& candidate) {
        return candidate.SlotType == partyType && candidate.SlotIndex == ToInt(position);
    });
    if (!slot)
        return nullptr;
    return TagArenaTeams::AtEventLevel(FindBy(opponent->vecUnitInfo, &BRUnitInfo::UID, slot->UnitUID));
}

Ref<BRArenaMatchUser> TagArenaInfo::GetChangeTagPvPMatchUser(bool left) const
{
    return ArenaOffer::Neighbour(userTagArenaMatchUser, selectTagArenaMatchUserUID.Value(), left);
}

void TagArenaInfo::SetChangeTagPvPMatchUser(bool left)
{
    // Without a neighbour on that side the selection stays as it is; it doesn't wrap round to the
    // other end.
    if (const auto neighbour = GetChangeTagPvPMatchUser(left))
        selectTagArenaMatchUserUID.Set(neighbour->brArenaInfo->iAccountID);
}
