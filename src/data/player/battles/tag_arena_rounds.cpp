/*
 * Keeps the score of a tag-arena match in the player state and derives the outcome from the list
 * of round results. InitTagArenaLocalInfo has to run before a new match, or old results would
 * count towards it. The round number and the results are separate: adding a result doesn't advance
 * the round.
 */
#include "data/player/battles/tag_arena_rounds.h"

#include "base/enums/battle/dungeon_clear.h"
#include "base/record_lists.h"
#include "data/player/player_state.h"
#include "data/player/records/save_tag_arena_info.h"
#include "data/player/records/save_tag_arena_info_v2.h"

namespace BMUserInfo {

namespace {

constexpr std::int32_t RoundsThatWin = 2;

// The new record gets its tagRound at once, so the next call for that round finds it instead of
// adding another.
template<class Round> Ref<Round> FindOrAddRound(std::vector<Ref<Round>>& rounds, std::int32_t tagRound)
{
    if (const auto round = FindBy(rounds, &Round::tagRound, tagRound))
        return round;
    rounds.push_back(Ref<Round>::Make());
    rounds.back()->tagRound = tagRound;
    return rounds.back();
}

} // namespace

void InitTagArenaLocalInfo()
{
    auto& state = State();
    state.tagArenaResult.clear();
    state.tagPlayData->saveData.clear();
    state.tagPlayDataV2->saveData.clear();
    state.tagArenaRound = 0;
    state.tagArenalogCount = 0;
    state.tagArenaSkipAni = false;
}

std::int32_t GetTagArenaRound()
{
    return State().tagArenaRound;
}

void AddTagArenaRound()
{
    ++State().tagArenaRound;
}

void AddTagArenaRoundResult(std::int32_t result)
{
    State().tagArenaResult.push_back(result);
}

std::optional<bool> TryGetTagArenaResult(std::int32_t round)
{
    const auto& results = State().tagArenaResult;
    if (round < 0 || round >= CountOf(results))
        return std::nullopt;
    return results[round] == DungeonClear::Won;
}

std::int32_t GetTagArenaRoundResult(TeamType team, std::int32_t rounds)
{
    const auto& results = State().tagArenaResult;
    // The clamp lets callers ask for more rounds than were played. With results 1, 0, 1 and rounds
    // 5, three are counted: two for Ally, one for the other side.
    const auto counted = std::clamp(rounds, 0, CountOf(results));
    const auto wins = static_cast<std::int32_t>(std::count(results.begin(), results.begin() + counted, DungeonClear::Won));
    return team == TeamType::Ally ? wins : counted - wins;
}

// Results 1, 0 leave the match undecided at one win each; a third result of 0 makes it lost.
std::int32_t CheckTagArenaRoundResult()
{
    const auto played = CountOf(State().tagArenaResult);
    if (GetTagArenaRoundResult(TeamType::Ally, played) >= RoundsThatWin)
        return DungeonClear::Won;
    return GetTagArenaRoundResult(TeamType::Enermy, played) >= RoundsThatWin ? DungeonClear::Lost : DungeonClear::Undecided;
}

Ref<SaveTagArenaInfoV2> GetTagArenaSaveDataV2(std::int32_t tagRound)
{
    return FindOrAddRound(State().tagPlayDataV2->saveData, tagRound);
}

} // namespace BMUserInfo
