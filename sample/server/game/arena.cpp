/*
 * Answers the player's arena calls, from the visit and the choice of opponents to the fight, its
 * rewards and the tier's regular pay. The rules of offers, seasons and attacks sit in the
 * arena_offers functions, while the handlers here merge parties, grant rewards and build replies.
 * JoinArena has to come before PlayAreanReward, because EndAttack accepts only the opponent that
 * BeginAttack has noted. A fight with a friend goes through neither and only hands out the
 * friend's team. At the end, neighbours and veterans are given their place and teams.
 */
#include "data/player/battles/arena.h"
#include "base/enums/battle/dungeon_clear.h"
#include "base/enums/modes/party_type.h"
#include "base/records/all.h"
#include "content/rows/arena_rows.h"
#include "data/player/possessions/parties.h"
#include "data/player/social/friends.h"
#include "data/rules/arenas/arena_tiers.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/arena_offers.h"
#include "sample/server/game/parties.h"
#include "server/calls/game/arenas.h"

namespace Server {

namespace {

constexpr ArenaKind Arena = ArenaKind::Arena;
constexpr std::int32_t NoLongerFriends = -9106;
constexpr double VeteranHoursUncollected = 6.6;

using Rewards = std::vector<Ref<BRResourceInfo>>;

struct LastArenaWin {
    std::int32_t day = -1;

    FIELDS(day)
};

// The dungeon's, and the tier's for the day's first.
Rewards RewardsOfWin()
{
    Rewards rewards;
    for (const auto& reward : Require(BMContents::GetDungeonData(RulesOf(Arena).dungeonID))->FixedReward())
        rewards.push_back(reward->ToBRResourceInfo());
    // The exchange marks the day as it asks, so this may be called only once for a win; a second
    // call would find the day's first already spent.
    if (std::exchange(Own<LastArenaWin>()->day, Season()) != Season())
        rewards.push_back(Require(BMContents::GetArenaTierInfo(StandingIn(Arena)->iGrade))->GetDailyFirstWinReward());
    return rewards;
}

} // namespace

HANDLER(CheckArenaInfo, std::vector<Ref<BRPairInt64Int>>)
{
    // The visit comes first because it may close an ended season and reset the points before the
    // rank is renewed.
    const auto opponents = VisitArena(Arena);
    const auto ranking = RenewRank(Arena);
    Reply(ranking, StandingIn(Arena), opponents, Changes());
}

HANDLER(ChangeArenaDefenseParty, PartySlots changed)
{
    // Merged before EnterSeason, which refuses a defence party without heroes.
    MergeParty(ToInt(PartyType::ArenaDefense), changed);
    const bool hasEntered = EnterSeason(Arena);
    Reply(changed, StandingIn(Arena), hasEntered);
}

HANDLER(ChangeArenaMatchUser, std::int32_t resetType)
{
    const auto opponents = RenewOffer(Arena, resetType);
    Reply(opponents, Changes(), StandingIn(Arena));
}

HANDLER(JoinArena, PartySlots changed, std::int32_t opponentID, std::int32_t dungeonID, std::int32_t randomSeed)
{
    Require(dungeonID == RulesOf(Arena).dungeonID);
    MergePartyFor(dungeonID, ToInt(PartyType::ArenaAttack), changed);
    Reply(BeginAttack(Arena, opponentID, randomSeed), changed);
}

HANDLER(PlayAreanReward, std::int32_t opponentID, std::int32_t winLose, std::int32_t power, std::int32_t, std::int32_t,
        std::string, bool, std::string)
{
    const AttackEnd end = EndAttack(Arena, opponentID, winLose == DungeonClear::Won, power);
    // EndAttack leaves log empty when the same attack is reported again, so a repeated call gets
    // the old result but no second reward.
    const Rewards rewards = end.log && winLose == DungeonClear::Won ? RewardsOfWin() : Rewards();
    Grant(rewards);
    Reply(end.result, Changes(), rewards, Rewards(), State().dailyPlayCount);
}

// The interval that has begun runs on.
HANDLER(AreanTierReward)
{
    const auto standing = StandingIn(Arena);
    const auto tier = Require(BMContents::GetArenaTierInfo(standing->iGrade));
    const std::int32_t amount = BMUserInfo::GetArenaTierRewardCount();
    Require(amount > 0);
    // If 600 seconds of the next interval have run, the time is set ten minutes back instead of to
    // now.
    standing->tmLastRecvTime = Now().AddSeconds(-BMUserInfo::GetArenaTierRewardTime());
    standing->iRewardCount = 0;
    Grant(tier->TimeReward_ResourceType1, tier->TimeReward_ResourceType2, amount);
    Reply(standing, Changes());
}

// A friend without a defence team fights with that of his story.
HANDLER(FriendPvpStart, std::int32_t friendID, PartySlots changed)
{
    Require(Require(BMUserInfo::GetFriend(friendID), NoLongerFriends)->Type == ToInt(BRFriendInfo::TYPE::Friend),
            NoLongerFriends);
    MergeParty(ToInt(PartyType::PvPFriend), changed);
    // Asked after the merge, so a team made up by this very call counts.
    Require(!BMUserInfo::GetPartyUnitInfo(ToInt(PartyType::PvPFriend)).empty());

    const auto opponent = TeamOf(Arena, friendID);
    if (opponent->vecUnitInfo.empty()) {
        const auto card = Require(Find<Card>(friendID));
        opponent->vecUnitInfo = card->team;
        // The slots are cloned because their SlotType is changed, which would otherwise alter the
        // friend's own card.
        for (const auto& slot : card->party)
            opponent->vceUnitPartyInfo.emplace_back(slot.Clone())->SlotType = ToInt(PartyType::ArenaDefense);
    }
    Reply(opponent, changed);
}

WHEN(MadeNeighbour)
{
    // Seating fills the defence parties with the strongest teams, so the story team must be set
    // afterwards or it would be overwritten.
    SeatNeighbour(Arena);
    // The offers tell by his story team's power who can beat him.
    SetTeam(ToInt(PartyType::ArenaDefense), BMUserInfo::GetPartyUnitInfo(ToInt(PartyType::Dungeon)));
}

WHEN(MadeVeteran)
{
    SeatVeteran(Arena);
    StandingIn(Arena)->tmLastRecvTime = Now().AddHours(-VeteranHoursUncollected);
    // Copies the defence team that SeatVeteran has just filled, so it can't come before it.
    SetTeam(ToInt(PartyType::ArenaAttack), BMUserInfo::GetPartyUnitInfo(ToInt(PartyType::ArenaDefense)));
    SetTeam(ToInt(PartyType::PvPFriend), BMUserInfo::GetPartyUnitInfo(ToInt(PartyType::Dungeon)));
}

} // namespace Server
