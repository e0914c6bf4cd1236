/*
 * Answers questions about a list of offered opponents and keeps no state: the caller passes the
 * list and, where needed, the selected account. IsMatchable decides who can still be fought,
 * AccountOf gives the key for finding an opponent, and the single lookups return null when nobody
 * fits.
 */
#include "data/player/modes/arena_offer.h"

#include "base/record_lists.h"
#include "base/records/arenas/br_arena_info.h"
#include "base/records/arenas/br_arena_match_user.h"
#include "data/player/server_time.h"

namespace ArenaOffer {

namespace {

// Results of the fight against an opponent.
constexpr std::int32_t NotFought = -1;
constexpr std::int32_t Won = 1;
constexpr std::int32_t MayAttackAgain = 100;

bool IsMatchable(const BRArenaMatchUser& opponent)
{
    // Results -1 and 0 lie below Won and pass, 1 fails, and 100 passes through the second test.
    return opponent.iMatchResult < Won || opponent.iMatchResult == MayAttackAgain;
}

std::optional<std::int32_t> AccountOf(const BRArenaMatchUser& opponent)
{
    // An opponent without an arena record gives an empty optional, which equals no account number,
    // so a search passes over it.
    return opponent.brArenaInfo ? std::optional(opponent.brArenaInfo->iAccountID) : std::nullopt;
}

} // namespace

Ref<BRArenaMatchUser> At(const Opponents& opponents, PvPMatchPlayerIndex index)
{
    // With three opponents, 0 to 2 are valid, and -1 or 3 gives null.
    return ToInt(index) >= 0 && ToInt(index) < CountOf(opponents) ? opponents[ToInt(index)] : nullptr;
}

Ref<BRArenaMatchUser> Selected(const Opponents& opponents, std::int32_t accountID)
{
    return FindBy(opponents, AccountOf, accountID);
}

Opponents Matchable(const Opponents& opponents)
{
    return Filtered(opponents, IsMatchable);
}

Ref<BRArenaMatchUser> Neighbour(const Opponents& opponents, std::int32_t accountID, bool left)
{
    const auto selected = PlaceOf(opponents, AccountOf, accountID);
    // A reverse iterator starts at the element before its base. In A, B, C with C selected, the
    // search sees B, then A; with nobody selected the base is the end, so it starts at C.
    if (left)
        return FindFirst(Opponents(std::make_reverse_iterator(selected), opponents.rend()), IsMatchable);
    // The end is tested first, because stepping past it is undefined.
    return selected != opponents.end() ? FindFirst(Opponents(selected + 1, opponents.end()), IsMatchable) : nullptr;
}

bool AnyFought(const Opponents& opponents)
{
    return AnyOf(opponents, [](const BRArenaMatchUser& opponent) { return opponent.iMatchResult != NotFought; });
}

DateTime TimeOf(const Opponents& opponents)
{
    return opponents.empty() ? BMUserInfo::GetTime() : opponents.front()->tmRecvTime;
}

} // namespace ArenaOffer
