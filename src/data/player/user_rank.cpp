/*
 * Turns experience into a rank by searching the rows that LoadRankScriptInfo puts into the player
 * state. The rows have to be in ascending order of EXP, for the searches go by position. Before
 * loading, the lookups answer with null or 0.
 */
#include "data/player/user_rank.h"

#include "base/record_lists.h"
#include "content/rows/resource_rows.h"
#include "content/tables/table_loader.h"
#include "data/player/player_state.h"

namespace BMUserInfo {

namespace {

constexpr double PauseAfterLoading = 0.01;

} // namespace

Sequence LoadUserInfo()
{
    co_await LoadRankScriptInfo();
}

Sequence LoadRankScriptInfo()
{
    // The tables must have arrived before the list is read from them.
    co_await ResourceTables.Fetch();
    ResourceTables.List("UserRankEXP", State().RankInfo);
    co_await Seconds(PauseAfterLoading);
}

Ref<const ScriptUserRankEXP> GetUserRankInfo(std::int64_t exp)
{
    const auto& ranks = State().RankInfo;
    if (ranks.empty())
        return nullptr;
    if (exp == 0)
        return ranks.front();
    // A row's EXP is the first value that no longer belongs to it. With rows ending at 100 and
    // 300, 99 gives the first, 100 the second, and 300 finds none and stays on the last.
    const auto rank = FindFirst(ranks, [exp](const ScriptUserRankEXP& row) { return row.EXP > exp; });
    return rank ? rank : ranks.back();
}

std::int32_t GetUserRank(std::int64_t exp)
{
    const auto rank = GetUserRankInfo(exp);
    return rank ? rank->Rank : 0;
}

std::int32_t GetUserRank()
{
    return GetUserRank(State().Exp);
}

std::int32_t GetCurrentRankMaxExp()
{
    const auto rank = GetUserRankInfo(State().Exp);
    return rank ? rank->EXP : 0;
}

std::int32_t GetPrevRankMaxExp()
{
    std::int32_t passed = 0;
    // The last row already passed wins: with ends at 100 and 300, 150 gives 100, and 50 leaves the
    // 0.
    for (const auto& rank : State().RankInfo)
        if (rank->EXP <= State().Exp)
            passed = rank->EXP;
    return passed;
}

std::int32_t GetCurrentTotalDungeonTicketCount()
{
    const auto rank = GetUserRankInfo(State().Exp);
    return rank ? rank->ticketMax : 0;
}

} // namespace BMUserInfo
