// The fights against alien bosses, and their rewards.
#include "base/enums/rewards/counters.h"
#include "content/rows/dungeon_rows.h"
#include "data/player/battles/alien_dungeons.h"
#include "data/player/possessions/parties.h"
#include "data/rules/dungeons/content_tables.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/modes/special_mode_rows.h"
#include "data/rules/modes/special_modes.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/alien_bosses.h"
#include "sample/server/game/battles.h"
#include "sample/server/game/parties.h"
#include "server/calls/game/alien_dungeons.h"

namespace Server {

namespace {

constexpr std::int32_t BossIsGone = -9801;

// The boss that the player has begun to fight last.
struct AlienFight {
    // -1 until the first fight.
    std::int64_t uid = -1;
    // Set by AlienDungeonStart and cleared by AlienDungeonEnd, while uid stays. That way a later
    // start can still tell whether it is the same boss again.
    bool isUnderWay = false;

    FIELDS(uid, isUnderWay)
};

// Draws one reward, weighted by Frequency. A group without rewards grants nothing.
void GrantOneOf(std::int32_t rewardGroup)
{
    if (const auto rewards = BMContents::GetAlientBossRewardList(rewardGroup); !rewards.empty())
        Grant(*Draw(rewards, &AlienRewardGroup::Frequency)->ToBRResource());
}

// Ranks count whether it has fallen or not.
void PayForWorldBoss(const AlienBoss& boss, std::int32_t rank)
{
    // A matching range pays twice: once from the group it is listed under, and once from its clear
    // or fail group. With a range of 1 to 10, rank 5 is paid; the -1 of an unranked player lies
    // below it.
    for (const auto& [group, range] : BMContents::Tables().dicAlienWorldRewardInfo)
        if (range->DungeonID == boss.info->DungeonID && rank >= range->MinRank && rank <= range->MaxRank) {
            GrantOneOf(group);
            GrantOneOf(boss.HasFallen() ? range->ClearRewardGroup : range->FailRewardGroup);
        }
}

// One that has fled leaves only what all who fought it get.
void PayForFoundBoss(const AlienBoss& boss, std::int32_t rank)
{
    // The order matters: the reward for joining is granted before the return for a boss that
    // hasn't fallen. The player's entry is used unchecked here because AlienDungeonReward has
    // already required it.
    const auto rewards = BMContents::GetAlienBossRewardInfo(boss.info->DungeonID);
    if (boss.PlayOf(AccountID())->JoinCount > 0)
        GrantOneOf(rewards->ClearRewardGroup);
    if (!boss.HasFallen())
        return;
    if (boss.info->AccountID == AccountID())
        GrantOneOf(rewards->DetectRewardGroup);
    // Rank 1 takes groups[0]. The lower bound must be tested before the cast, which would turn the
    // index of an unranked player into a huge number; ranks past the last group get nothing.
    if (const auto groups = BMContents::GetAlienRankRewardGroups(*rewards); rank >= 1 && rank <= std::ssize(groups))
        GrantOneOf(groups[std::size_t(rank - 1)]);
}

} // namespace

HANDLER(AlienDungeonStart, std::int32_t finderID, std::int64_t uid, std::int32_t dungeonID, PartySlots changed,
        std::int32_t startScene, std::int32_t partyType)
{
    const auto boss = KnownBoss(finderID, uid);
    const auto dungeon = BMContents::GetDungeonData(boss->info->DungeonID);
    // The request must name the dungeon and party type that belong to this boss.
    Require(dungeonID == dungeon->DungeonID() && partyType == dungeon->alienPartyID);
    Require(boss->IsAtLarge(), BossIsGone);
    const auto party = MergePartyFor(dungeonID, partyType, changed);

    // Stores the new fight and compares the old uid in one go. It stands on its own line because,
    // inside the condition below, the || could skip it and leave the old fight in place.
    const bool isNewBoss = std::exchange(*Own<AlienFight>(), {uid, true}).uid != uid;
    if (BeginBattle(dungeonID) || isNewBoss) {
        // The count is raised before it is compared: with a limit of 3, the third join passes and
        // the fourth is refused. Going on with a battle against the same boss neither counts nor
        // costs a ticket.
        Require(++boss->Join(AccountID())->JoinCount <= BMContents::GetAlienJoinLimit(*dungeon),
                BMError::Error_AlienDungeonJoinCountIsMax);
        Pay(dungeon->alienTicketType1, -1, dungeon->UseTickCount);
    }
    Reply(boss->info, Changes(), startScene, party);
}

// A hit on a boss that has just fallen or fled is answered too: so the battle learns of it.
HANDLER(AlienDungeonAttack, std::int32_t finderID, std::int64_t uid, std::int32_t position, std::int32_t damage)
{
    const auto boss = KnownBoss(finderID, uid);
    // World bosses, whose finder is Nobody, take no single hits here; their damage arrives as one
    // sum in AlienDungeonEnd.
    Require(Own<AlienFight>()->uid == uid && Own<AlienFight>()->isUnderWay && finderID != AlienBoss::Nobody);
    NoteBattleIsFought();
    boss->Wound(AccountID(), *Require(FindBy(boss->info->vecMonInfo, &BRAlienMonInfo::Pos, position)), damage);
    Reply(boss->info);
}

// The damage sent here counts towards the ranking only for world bosses, since found bosses were
// wounded hit by hit. If a world boss has already gone, the sum is capped at its total HP and
// added to the player's tally without wounding it.
HANDLER(AlienDungeonEnd, std::int32_t finderID, std::int64_t uid, std::int32_t dungeonID, std::int32_t damage, std::string)
{
    const auto boss = KnownBoss(finderID, uid);
    Require(Own<AlienFight>()->uid == uid && dungeonID == boss->info->DungeonID && damage >= 0);
    // When EndsBattle says no, the request only gets the present state back, and nothing is
    // counted or granted again.
    if (EndsBattle(dungeonID)) {
        const auto dungeon = BMContents::GetDungeonData(dungeonID);
        Own<AlienFight>()->isUnderWay = false;
        // Whoever joined in time has his place in the ranking, though the boss has gone meanwhile.
        if (finderID == AlienBoss::Nobody && !boss->IsAtLarge())
            boss->Join(AccountID())->Damage +=
                std::min<std::int64_t>(damage, BMUserInfo::GetAlienDungeonMonsterTotalHP(*boss->info));
        else if (finderID == AlienBoss::Nobody)
            boss->Wound(AccountID(), damage);
        if (damage > 0)
            GrantClearRewards(*dungeon, /*isFirst=*/false);
        CountPlay(*dungeon, boss->HasFallen());
    }
    Reply(boss->info, boss->PlayOf(AccountID()), Changes());
}

HANDLER(AlienDungeonReward, std::int32_t finderID, std::int64_t uid)
{
    const auto boss = KnownBoss(finderID, uid);
    const auto play = Require(boss->PlayOf(AccountID()));
    // The flag is set only if the boss is no longer at large, because && stops before the exchange
    // otherwise. A claim made too early thus doesn't use up the reward, and a second claim finds
    // the flag at 1 and is refused.
    Require(!boss->IsAtLarge() && std::exchange(play->RewardFlag, 1) == 0);

    const auto ranking = boss->Ranking();
    const auto own = FindBy(ranking, &BRAlienDungeonPlayRank::AccountID, AccountID());
    const std::int32_t rank = own ? own->Rank : -1;
    finderID == AlienBoss::Nobody ? PayForWorldBoss(*boss, rank) : PayForFoundBoss(*boss, rank);
    if (boss->HasFallen())
        Count(Counters::AlienBossesCleared);
    Reply(Changes(), ranking, play);
}

// He has a team for every boss, and has helped a neighbour to bring one down.
WHEN(MadeVeteran)
{
    // Every alien party starts as a copy of the ordinary dungeon team.
    for (const auto& [id, dungeon] : BMContents::Tables().dungeonInfo)
        if (dungeon->alienMonsterID > 0)
            SetTeam(dungeon->alienPartyID, BMUserInfo::GetPartyUnitInfo(ToInt(PartyType::Dungeon)));

    // The neighbours fight before the player's last blow, so that they have their part in it. The
    // largest possible damage then brings the boss down however much HP is left.
    const auto boss = RaiseBoss(*FittingAlienDungeons().at(0), NeighbourIDs().at(NeighbourCount / 2), Now().AddHours(-1));
    LetNeighboursFight(*boss, 5);
    boss->Join(AccountID())->JoinCount = 2;
    boss->Wound(AccountID(), std::numeric_limits<std::int64_t>::max());
}

} // namespace Server
