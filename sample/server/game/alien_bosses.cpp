/*
 * Raises alien bosses, keeps them by uid and books who has wounded them and by how much. RaiseBoss
 * stores a new one, and AllBosses, BossAtLargeOf and KnownBoss hand it out again after marking it
 * as gone once its end has passed. Both forms of Wound end in the single-monster one, so a
 * monster's HP, the fighter's Damage and the boss's ClearFlag change together. ClearFlag 1 stands
 * for fallen as well as fled, and HasFallen tells the two apart by the HP left. Neighbours fight
 * by the same path and so rank beside the players.
 */
#include "sample/server/game/alien_bosses.h"

#include "data/player/battles/alien_dungeons.h"
#include "data/player/social/friends.h"
#include "data/player/user_rank.h"
#include "data/rules/dungeons/content_tables.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/monsters.h"

namespace Server {

namespace {

// Several players and tries are to wear a boss down.
constexpr double HPFactor = 4;
constexpr double DaysToClaim = 7;
constexpr std::size_t LongestRanking = 100;
// The strongest neighbour takes this part of what a boss has left.
constexpr std::int64_t BestBlowPercent = 16;
constexpr std::int64_t StepBetweenNeighbours = 7;

// No timer here ends a boss, so it has to pass through this before its ClearFlag can be relied on.
Ref<AlienBoss> Aged(Ref<AlienBoss> boss)
{
    if (Now() >= boss->info->tmEnd)
        boss->info->ClearFlag = 1;
    return boss;
}

} // namespace

bool AlienBoss::HasFallen() const
{
    return BMUserInfo::GetAlienDungeonMonsterCurrentHPAll(*info) == 0;
}

Ref<BRAlienDungeonPlayInfo> AlienBoss::PlayOf(std::int32_t accountID) const
{
    const auto fighter = FindBy(fighters, &Fighter::accountID, accountID);
    return fighter ? fighter->play : nullptr;
}

Ref<BRAlienDungeonPlayInfo> AlienBoss::Join(std::int32_t accountID)
{
    // Joining again keeps the first record. The play carries the finder's account from info, not
    // the fighter's, so Fighter has to hold accountID beside it.
    if (!PlayOf(accountID))
        fighters.push_back(Ref<Fighter>::Of(
            {accountID, Ref<BRAlienDungeonPlayInfo>::Of({info->AccountID, info->UID, info->DungeonID, 0, 0, 0})}));
    return PlayOf(accountID);
}

void AlienBoss::Wound(std::int32_t accountID, BRAlienMonInfo& monster, std::int64_t damage)
{
    // Checked before Join, so a late blow adds no fighter to a boss that is gone.
    if (!IsAtLarge())
        return;
    const auto play = Join(accountID);
    // Negative damage heals. With 300 of 1000 HP left and 200 dealt by this player, a blow of 400
    // takes 300, while -500 gives back only 200, the lower bound being the greater of -700 and
    // -200.
    const std::int64_t taken = std::clamp(damage, std::max(monster.HP - monster.InitHP, -play->Damage), monster.HP);
    monster.HP -= taken;
    play->Damage += taken;
    info->ClearFlag = HasFallen();
}

void AlienBoss::Wound(std::int32_t accountID, std::int64_t damage)
{
    for (const auto& monster : info->vecMonInfo) {
        // A blow of 500 on monsters with 300 and 400 HP takes 300 from the first and 200 from the
        // second.
        const std::int64_t taken = std::min(damage, monster->HP);
        Wound(accountID, *monster, taken);
        damage -= taken;
    }
}

std::vector<Ref<BRAlienDungeonPlayRank>> AlienBoss::Ranking() const
{
    // A finder who has joined but not yet fought has JoinCount 0 and is left out.
    auto best = Filtered(fighters, [](const Fighter& fighter) { return fighter.play->JoinCount > 0; });
    SortBy(best, [](const auto& fighter) { return -fighter->play->Damage; });
    best.resize(std::min(best.size(), LongestRanking));

    std::vector<Ref<BRAlienDungeonPlayRank>> ranking;
    for (const auto& fighter : best) {
        const auto card = Find<Card>(fighter->accountID);
        // Damages of 900, 400 and 0 give the ranks 1, 2 and -1. The falling order puts those
        // without damage last, so the ranks before them have no gaps.
        ranking.push_back(Ref<BRAlienDungeonPlayRank>::Of({.AccountID = card->AccountID,
                                                           .Rank = fighter->play->Damage > 0 ? CountOf(ranking) + 1 : -1,
                                                           .Nickname = card->NickName,
                                                           .Exp = card->Exp,
                                                           .Damage = fighter->play->Damage,
                                                           .RepresentProfile = card->RepresentProfile,
                                                           .SkinID = card->SkinID}));
    }
    return ranking;
}

Ref<AlienBoss> RaiseBoss(const DungeonData& dungeon, std::int32_t finderID, DateTime start, TimeSpan stay)
{
    const auto finder = Find<Card>(finderID);
    const auto info = Ref<BRAlienDungeonInfo>::Of({.UID = NewUid(),
                                                   .AccountID = finderID,
                                                   .NickName = finder ? finder->NickName : "",
                                                   .DungeonID = dungeon.DungeonID(),
                                                   .ClearFlag = 0,
                                                   .tmStart = start,
                                                   .tmEnd = start + stay});
    for (const auto& row : dungeon.MonsterList()) {
        const std::int64_t hp = Truncate64(MaxHPOf(*row) * HPFactor);
        info->vecMonInfo.push_back(Ref<BRAlienMonInfo>::Of({row->position, hp, hp}));
    }
    const auto boss = Shared<AlienBoss>(info->UID);
    boss->info = info;
    return boss;
}

std::vector<Ref<DungeonData>> FittingAlienDungeons()
{
    // The table's order is kept, and LetNeighboursFind takes the last entry as the strongest.
    return Filtered(BMContents::Tables().dungeonInfo.Values(), [](const DungeonData& dungeon) {
        return dungeon.alienMonsterID > 0 && dungeon.alienType == AlienType::NORMAL_BOSS &&
               dungeon.OpenLv() <= BMUserInfo::GetUserRank();
    });
}

std::vector<Ref<AlienBoss>> AllBosses()
{
    std::vector<Ref<AlienBoss>> bosses;
    for (const auto& boss : All<AlienBoss>()) {
        // A boss stays for DaysToClaim after its end, so that those who fought it can still be
        // shown it.
        if (Now() > boss->info->tmEnd.AddDays(DaysToClaim))
            Erase<AlienBoss>(boss->info->UID);
        else
            bosses.push_back(Aged(boss));
    }
    return bosses;
}

Ref<AlienBoss> KnownBoss(std::int32_t finderID, std::int64_t uid)
{
    const auto boss = Require(Find<AlienBoss>(uid));
    Require(boss->info->AccountID == finderID);
    // A boss that has fled or fallen is still handed out; only strangers to an unshared one are
    // refused.
    Require(boss->isShared || boss->PlayOf(AccountID()) || IsFriend(finderID));
    return Aged(boss);
}

Ref<AlienBoss> BossAtLargeOf(std::int32_t finderID)
{
    return FindFirst(AllBosses(),
                     [finderID](const AlienBoss& boss) { return boss.info->AccountID == finderID && boss.IsAtLarge(); });
}

bool IsFriend(std::int32_t accountID)
{
    const auto other = BMUserInfo::GetFriend(accountID);
    return other && other->Type == ToInt(BRFriendInfo::TYPE::Friend);
}

void LetNeighboursFight(AlienBoss& boss, std::int32_t count)
{
    const auto neighbours = NeighbourIDs();
    for (std::int32_t turn = 0; turn < count; ++turn) {
        // The uid sets where the round starts, so one boss meets the same neighbours in the same
        // order each time.
        const std::int64_t place = (boss.info->UID + turn * StepBetweenNeighbours) % NeighbourCount;
        const std::int32_t neighbourID = neighbours.at(std::size_t(place));
        const std::int64_t left = BMUserInfo::GetAlienDungeonMonsterCurrentHPAll(*boss.info);
        ++boss.Join(neighbourID)->JoinCount;
        // With 10000 HP left the strongest takes 1600, and one halfway up takes 800. The
        // percentage is cut to a whole number first, so below 7 HP it is 0 and the boss can't fall
        // here.
        boss.Wound(neighbourID, left * BestBlowPercent / 100 * (place + 1) / NeighbourCount);
    }
}

} // namespace Server
