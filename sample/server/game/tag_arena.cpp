/*
 * Runs an arena whose matches are fought by one team per round: it saves the teams, offers
 * opponents, begins an attack and pays for its end. Ranking, standings and logs are left to the
 * common arena calls, which get TagArena as their kind, while the code here adds medals, gold, a
 * daily mail and the match records. A record is stored under its log's index, and a separate list
 * of these indexes tells which is the oldest, so the two must change together. Cubes are paid for
 * and opened here as well.
 */
#include "base/enums/battle/dungeon_clear.h"
#include "base/records/all.h"
#include "content/rows/arena_rows.h"
#include "content/rows/summon_rows.h"
#include "content/tables/table_store.h"
#include "data/rules/arenas/arena_tiers.h"
#include "data/rules/arenas/tag_arena_teams.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/arena_offers.h"
#include "sample/server/game/parties.h"
#include "server/calls/game/arenas.h"
#include "server/calls/game/items.h"

namespace Server {

namespace {

constexpr ArenaKind TagArena = ArenaKind::TagArena;

// Medals buy cubes.
constexpr std::int32_t Medal = 130;
constexpr std::int64_t MedalsForAWin = 40, MedalsForALoss = 10, VeteranMedals = 260;
constexpr std::int64_t GoldForAWin = 6000;

constexpr std::size_t RecordsKept = 200;

using Rewards = std::vector<Ref<BRResourceInfo>>;

// Kept by its log's index, apart from the logs, which travel without it.
struct TagMatchRecord {
    std::string text;

    FIELDS(text)
};

struct RecordedTagMatches {
    std::vector<std::int32_t> logIndexes; // the oldest first

    FIELDS(logIndexes)
};

struct LastTagMatch {
    // The Season() of the last paid match, or -1 until there is one.
    std::int32_t day = -1;

    FIELDS(day)
};

// One change may touch the teams of several rounds, so the party of each round is looked up from
// the first one and all are merged in a single call.
void MergeTeams(PartyType first, const PartySlots& changed)
{
    std::vector<std::int32_t> parties;
    for (std::int32_t round = 0; round < TagArenaTeams::Count; ++round)
        parties.push_back(ToInt(TagArenaTeams::OfRound(first, round)));
    MergeParties(parties, changed, BMError::ErrorTagArenaEmptyParty);
}

void KeepRecord(const BRArenaBattleLog& log, std::string record)
{
    Shared<TagMatchRecord>(log.iLogIndex)->text = std::move(record);
    auto& kept = Shared<RecordedTagMatches>()->logIndexes;
    kept.push_back(log.iLogIndex);
    // With 200 kept, the next record makes 201, so the oldest goes and 200 remain.
    if (kept.size() <= RecordsKept)
        return;
    // The text is erased while the front still names it; with the index dropped first, nothing
    // would lead to the text any more.
    Erase<TagMatchRecord>(kept.front());
    kept.erase(kept.begin());
}

// The day's first match also brings the tier's reward, by mail.
Rewards PayMatch(bool isWon)
{
    Rewards rewards{Ref<BRResourceInfo>::Make(Medal, -1, -1, isWon ? MedalsForAWin : MedalsForALoss)};
    if (isWon)
        rewards.push_back(Ref<BRResourceInfo>::Make(ResourceType::Gold, -1, -1, GoldForAWin));
    Grant(rewards);
    // The exchange stores the current day and hands back the former one, so a second match on the
    // same day finds them equal and sends no mail.
    if (std::exchange(Own<LastTagMatch>()->day, Season()) != Season())
        SendMail("tagArena.firstMatch"_text, "tagArena.firstMatchMail"_text,
                 {Require(BMContents::GetTagArenaTierInfo(StandingIn(TagArena)->iGrade))->GetDailyFirstWinReward()});
    // The mailed reward is not among these, since it wasn't granted here.
    return rewards;
}

} // namespace

HANDLER(CheckTagArenaInfo, std::vector<Ref<BRPairInt64Int>>)
{
    const auto opponents = VisitArena(TagArena);
    const auto ranking = RenewRank(TagArena);
    Reply(ranking, StandingIn(TagArena), opponents, Changes());
}

HANDLER(ChangeTagArenaDefenseParty, PartySlots changed)
{
    // The teams come first, so that a refused change enters nobody into the season.
    MergeTeams(PartyType::TagArenaDefense1, changed);
    const bool hasEntered = EnterSeason(TagArena);
    Reply(StandingIn(TagArena), changed, hasEntered);
}

HANDLER(ChangeTagArenaMatchUser, std::int32_t resetType)
{
    // Done ahead of the reply, because C++ leaves open in which order arguments are evaluated, and
    // Changes() has to see what the new offer has cost or altered.
    const auto opponents = RenewOffer(TagArena, resetType);
    Reply(opponents, Changes(), StandingIn(TagArena));
}

HANDLER(JoinTagArena, PartySlots changed, std::int32_t opponentID, std::int32_t dungeonID, std::int32_t randomSeed)
{
    Require(dungeonID == TagArenaTeams::DungeonID);
    MergeTeams(PartyType::TagArenaAttack1, changed);
    Reply(BeginAttack(TagArena, opponentID, randomSeed), changed);
}

// A match that was broken off is lost, and brings nothing.
HANDLER(PlayTagArenaReward, std::int32_t opponentID, std::int32_t winLose, std::int32_t power, std::int32_t, std::int32_t,
        std::string record, std::string)
{
    const AttackEnd end = EndAttack(TagArena, opponentID, winLose == DungeonClear::Won, power);
    Rewards rewards;
    // Without a log there is no index to keep a record under, and nothing is paid either. Any
    // other winLose has still ended the attack above, as not won.
    if (end.log && (winLose == DungeonClear::Won || winLose == DungeonClear::Lost)) {
        KeepRecord(*end.log, std::move(record));
        rewards = PayMatch(winLose == DungeonClear::Won);
    }
    Reply(end.result, Changes(), rewards, Rewards());
}

// Only of the player's own log. A match without a record is answered without one.
HANDLER(TagArenaBattlePlayRecordInfo, std::int32_t attackerID, std::int32_t defenderID, DateTime date)
{
    // The request names no index, so the log is found by its two sides and its time.
    const auto isAsked = [&](const BRArenaBattleLog& log) {
        return log.iAttackUserAccountID == attackerID && log.iDefenseUserAccountID == defenderID && log.tmRegDate == date;
    };
    // A copy, because the record's text is put into it for this reply; the stored log stays
    // without it.
    const auto log = Require(FindFirst(BattleLogs(TagArena), isAsked)).Clone();
    // A log can outlast its record, as only the newest ones are kept.
    if (const auto record = Find<TagMatchRecord>(log->iLogIndex))
        log->strPlayRecordInfo = record->text;
    Reply(log);
}

// One draw from each of the cube's groups.
HANDLER(CubeReward, std::int32_t cubeID)
{
    const auto cube = Require(FindBy(BMResource::tables->cubeRewardInfo, &CubeRewardInfo::CubeID, cubeID));
    Pay(*cube->GetCost());
    // A group without rows is passed over, so a cube may bring fewer than three rewards. Within a
    // group, Frequency is the weight of a row.
    for (const std::int32_t group : {cube->Reward_1_Group, cube->Reward_2_Group, cube->Reward_3_Group})
        if (const auto rows = BMResource::tables->cubeRewardList.Get(group); !rows.empty())
            Grant(*Draw(rows, &CubeRewardList::Frequency)->GetReward());
    Reply(Changes());
}

WHEN(MadeNeighbour)
{
    SeatNeighbour(TagArena);
}

WHEN(MadeVeteran)
{
    SeatVeteran(TagArena);
    Grant(Medal, -1, VeteranMedals);
}

} // namespace Server
