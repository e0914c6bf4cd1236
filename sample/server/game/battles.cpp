/*
 * Remembers which battle an account has begun and which it ended last, so that a request repeated
 * after a lost reply is neither charged nor paid twice. A mode calls BeginBattle at the start and
 * EndsBattle at the end, and pays only when these answer true. CountPlay and GrantClearRewards
 * then do the counting and paying.
 */
#include "sample/server/game/battles.h"

#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_rows.h"
#include "sample/server/core/handler.h"

namespace Server {

namespace {

constexpr std::int32_t LostReplySeconds = 60;

struct StartedBattle {
    std::int32_t dungeonID = -1;
    DateTime time;
    bool isFought = false;

    FIELDS(dungeonID, time, isFought)
};

// Whose end has been answered last.
struct EndedBattle {
    std::int32_t dungeonID = -1;

    FIELDS(dungeonID)
};

} // namespace

void ForgetArenaBattle()
{
    auto& state = State().brPlayState;
    if (state && (state->iModeID == ToInt(ContentsType::ArenaAttack) || state->iModeID == ToInt(ContentsType::TagArenaAttack)))
        state = Ref<BRPlayState>::Make();
}

bool BeginBattle(std::int32_t dungeonID)
{
    ForgetArenaBattle();
    const auto battle = Own<StartedBattle>();
    // Begun at 12:00:00, the same battle is a repeat until 12:01:00, and a new one a second later
    // or once it is fought.
    const bool isRepeated =
        battle->dungeonID == dungeonID && !battle->isFought && Now() <= battle->time.AddSeconds(LostReplySeconds);
    // Also sets isFought back to false. A repeat keeps the first time, so asking again doesn't
    // lengthen the minute.
    if (!isRepeated)
        *battle = {dungeonID, Now()};
    return !isRepeated;
}

void NoteBattleIsFought()
{
    Own<StartedBattle>()->isFought = true;
}

bool EndsBattle(std::int32_t dungeonID)
{
    if (Own<StartedBattle>()->dungeonID != dungeonID) {
        Require(Own<EndedBattle>()->dungeonID == dungeonID);
        return false;
    }
    // Leaves no battle started, so the same end reported again goes into the branch above and
    // finds its ID there.
    Own<EndedBattle>()->dungeonID = std::exchange(Own<StartedBattle>()->dungeonID, -1);
    return true;
}

std::int32_t DayOfBattle()
{
    // Still works after EndsBattle, which clears the dungeon but not the time.
    return SeasonAt(SeasonType::Daily, Own<StartedBattle>()->time)->iSeasonValue;
}

void CountPlay(const DungeonData& dungeon, bool isWon)
{
    Count(CollectionType::ContentsPlayCount, ToInt(dungeon.ModeType()));
    if (!isWon)
        return;
    Count(CollectionType::ContentsClearCount, ToInt(dungeon.ModeType()));
    Count(CollectionType::DungeonClearCount, dungeon.DungeonID());
}

std::vector<Ref<BRResourceInfo>> GrantClearRewards(const DungeonData& dungeon, bool isFirst)
{
    std::vector<Ref<BRResourceInfo>> rewards;
    for (const auto& reward : dungeon.FixedReward())
        if (reward->IsPaid(isFirst))
            rewards.push_back(reward->ToBRResourceInfo());
    Grant(rewards);
    return rewards;
}

} // namespace Server
