/*
 * Answers arena questions from the player state: who is selected among the offered opponents, what
 * the tier has earned, and how strong the defenders are. The state holds the offer and the
 * selected uid, and ArenaOffer does the choosing from them. Moving the selection stores another
 * uid and then announces it. The reward getters each work out the tier rewards anew and pick one
 * field.
 */
#include "data/player/battles/arena.h"

#include "base/enums/modes/party_type.h"
#include "base/record_lists.h"
#include "base/records/arenas/br_arena_info.h"
#include "base/records/arenas/br_arena_match_user.h"
#include "base/records/br_pair_int64_int.h"
#include "base/records/heroes/br_party_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/modes/arena_offer.h"
#include "data/player/modes/tier_rewards.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/rules/arenas/arena_tiers.h"
#include "data/rules/events/event_lookups.h"
#include "data/rules/heroes/total_power.h"
#include "engine/core/numbers.h"

namespace BMUserInfo {

namespace {

// While the level event runs, defence teams report their power at this level, whichever level the event names.
constexpr std::int32_t DefenceLevelInEvent = 90;

TierRewards ArenaTierRewards()
{
    const auto& standing = State().userArenaInfo;
    // Without a standing there is no grade to look up, so the getters below read the defaults of
    // an empty TierRewards.
    if (!standing)
        return {};
    return TierRewards::Of(*standing, BMContents::GetArenaTierInfo(standing->iGrade), BMContents::GetArenaTierRewardMax());
}

// Walks the parties in the given order and skips empty slots, so the result can be shorter than
// the parties are wide.
std::vector<Ref<BRPairInt64Int>> PowersOf(std::initializer_list<PartyType> parties, std::optional<std::int32_t> level = {})
{
    std::vector<Ref<BRPairInt64Int>> powers;
    for (const auto party : parties)
        for (const auto& unit : GetPartyUnitInfo(ToInt(party)))
            if (unit)
                powers.push_back(Ref<BRPairInt64Int>::Make(unit->UID, Truncate(BMUnit::GetTotalPower(unit, {.level = level}))));
    return powers;
}

} // namespace

Ref<BRArenaMatchUser> GetCurrentPvPMatchUserInfo()
{
    return ArenaOffer::Selected(State().userArenaMatchUser, State().selectPvPMatchPlayerUID);
}

Ref<BRUnitInfo> GetCurrentPvpMatchUserPartyInfo(EUnitPosition position)
{
    const auto opponent = GetCurrentPvPMatchUserInfo();
    // Two steps: the position finds a slot, then the slot's UnitUID finds the hero. The result is
    // null if no opponent is selected or either step finds nothing.
    const auto slot = opponent ? FindBy(opponent->vceUnitPartyInfo, &BRPartyInfo::SlotIndex, ToInt(position)) : nullptr;
    return slot ? FindBy(opponent->vecUnitInfo, &BRUnitInfo::UID, slot->UnitUID) : nullptr;
}

std::vector<Ref<BRArenaMatchUser>> GetMatchablePvpMatchUserList()
{
    return ArenaOffer::Matchable(State().userArenaMatchUser);
}

std::int32_t GetMatchablePvpMatchUserCount()
{
    return CountOf(GetMatchablePvpMatchUserList());
}

Ref<BRArenaMatchUser> GetChangePvPMatchUser(bool left)
{
    return ArenaOffer::Neighbour(State().userArenaMatchUser, State().selectPvPMatchPlayerUID, left);
}

void SetChangePvPMatchUser(bool left)
{
    const auto neighbour = GetChangePvPMatchUser(left);
    // With no neighbour on that side the selection stays as it is and nothing is published.
    if (!neighbour)
        return;
    State().selectPvPMatchPlayerUID = neighbour->brArenaInfo->iAccountID;
    // Comes after the uid is stored, so that a listener that asks for the selected opponent gets
    // the new one.
    State()._changeParty.Publish(nullptr);
}

std::int32_t GetArenaTierRewardCount()
{
    return ArenaTierRewards().count;
}

std::int32_t GetArenaTierRewardTime()
{
    return ArenaTierRewards().seconds;
}

std::optional<float> GetArenaTierRewardTimeProgress()
{
    return ArenaTierRewards().progress;
}

std::vector<Ref<BRPairInt64Int>> GetArenaDefenceTeamInfo()
{
    return PowersOf({PartyType::ArenaDefense});
}

std::vector<Ref<BRPairInt64Int>> GetTagArenaDefenceTeamInfo()
{
    // The three teams come as one flat list, the first team's heroes first, with nothing to mark
    // the team. The event level applies here only; the single defence team is computed without
    // one.
    return PowersOf({PartyType::TagArenaDefense1, PartyType::TagArenaDefense2, PartyType::TagArenaDefense3},
                    BMEvent::CheckTagArenaMaxLevel5022() ? std::optional(DefenceLevelInEvent) : std::nullopt);
}

} // namespace BMUserInfo
