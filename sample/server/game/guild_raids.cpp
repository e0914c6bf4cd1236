/*
 * Keeps each guild's raid up to date whenever somebody looks at it, with no work in between.
 * RaidSeasonOf() closes a season that is over, starts the running one, opens the difficulties the
 * guild has reached and makes up for the neighbours' visits. The state lies in two places: the
 * guild's vecRaid holds the current boss of each open difficulty, and GuildRaidSeason holds who
 * has struck what. Strike() books the blows of players and neighbours alike, and through Clear() a
 * fallen boss brings points, mail and the next boss. Call RaidSeasonOf() before reading vecRaid,
 * or it may still show an earlier season.
 */
#include "sample/server/game/guild_raids.h"

#include "content/rows/guild_rows.h"
#include "data/player/possessions/collection.h"
#include "data/player/user_rank.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/guild/guild.h"
#include "data/rules/guild/guild_raid.h"
#include "data/rules/guild/guild_rows.h"
#include "sample/server/core/handler.h"

namespace Server {

namespace {

using enum GuildRaidDifficultyType;

constexpr std::array Difficulties{Easy, Normal, Hard};

// One neighbour after the other comes by, and strikes in every difficulty. The strongest takes this part of a whole boss.
constexpr double HoursBetweenVisits = 4;
constexpr std::int64_t BestBlowPercent = 12;

// A boss stands against a whole guild for a day or two, whatever monster it is.
std::int64_t RaidHP(std::int32_t level)
{
    // For one monster. Level 10 gives 30 * 501.19, cut to 15035, and twice the level means about
    // six and a half times the HP.
    return Truncate64(30 * std::pow(level, 2.7));
}

// A difficulty is open from a level of the guild on, also when that is reached during the season.
void OpenReachedDifficulties(BRGuild& guild, const GuildRaidSeason& season)
{
    // A difficulty that already has a raid is passed over, so this can run at every look without
    // resetting a boss.
    for (const auto difficulty : Difficulties) {
        const auto stages = BMContents::GetGuildDungeonInfo(difficulty);
        if (stages.empty() || RaidOf(guild, difficulty) ||
            stages.front()->guildOpenRank > BMGuild::GetGuildLevel(guild.Contribution))
            continue;
        const auto raid = guild.vecRaid.emplace_back(NewRaid(season, *stages.front()));
        // If the list was empty, the front is this very raid and nothing changes. Otherwise it
        // takes over the openings already counted in the first one.
        raid->SeasonOpenCount = guild.vecRaid.front()->SeasonOpenCount;
    }
}

// Clears what belongs to one season but leaves guildBefore, membersBefore and fightersBefore
// alone, which EndSeason() may have filled just before.
void StartSeason(BRGuild& guild, GuildRaidSeason& season, std::int32_t number)
{
    // Set first, because NewRaid() stamps each raid with this number.
    season.season = number;
    season.visits = 0;
    season.fights.clear();
    season.reopened.clear();
    guild.vecRaid.clear();
    guild.RaidRewardPoint = guild.RaidClearCount = 0;
    // Has to follow the clearing of vecRaid, since difficulties still in it would be skipped.
    OpenReachedDifficulties(guild, season);
}

// Some bosses fall after a fighter's last look, and what he hasn't claimed of them comes by mail.
void SendUnclaimedClears(const BRGuild& guild, const GuildRaidSeason& season)
{
    // Must run as the member concerned: both the counter and the mail are those of the current
    // account.
    std::vector<Ref<BRResourceInfo>> unclaimed;
    for (const auto difficulty : Difficulties)
        for (const auto& stage : BMContents::GetGuildDungeonInfo(difficulty)) {
            const std::int32_t id = stage->DungeonID();
            // GetGuildRaidReward sets this counter to 1 for the stage and season, so a value above
            // 0 means that he has already claimed it.
            if (!HasCleared(guild, season, *stage) ||
                BMUserInfo::GetCollectionValue(CollectionType::DungeonClearCount, id, season.season) > 0)
                continue;
            for (const auto& reward :
                 BMContents::GetGuildDungeonRewardGroup(BMContents::GetGuildDungeonRewardInfo(id)->clearRewardGroup))
                unclaimed.push_back(reward->ToBRResource());
        }
    SendLateRewards(unclaimed);
}

// Reads the fights, points and bosses of the season, so it must come before StartSeason() wipes
// them. Clear rewards go to players who are still members and have fought at least once.
void EndSeason(const BRGuild& guild, GuildRaidSeason& season)
{
    for (const auto& member : MembersOf(guild))
        if (!IsNeighbour(member->AccountID) && FindBy(season.fights, &RaidFights::accountID, member->AccountID))
            As(member->AccountID, [&] { SendUnclaimedClears(guild, season); });
    season.guildBefore = GuildLine(guild);
    season.membersBefore = season.Members(guild);
    season.fightersBefore.clear();
    // There is one entry per fighter and stage, so an account can appear several times. Whoever
    // pays by this list has to skip the repeats, as CountUpEndedSeason() does with rewardedSeason.
    for (const auto& fights : season.fights)
        season.fightersBefore.push_back(fights->accountID);
}

// Makes up for the visits that have fallen due since the start. season.visits counts those already
// done, so a repeated call doesn't strike twice for the same visit.
void LetNeighboursFight(BRGuild& guild, GuildRaidSeason& season, DateTime start, DateTime until)
{
    const auto neighbours = Filtered(MembersOf(guild), [](const BRGuildMember& member) { return IsNeighbour(member.AccountID); });
    // Rounded down to whole visits: after 9 hours, 540 / 240 gives 2, dated 4 and 8 hours after
    // the start. The third waits for hour 12.
    const std::int32_t due = std::int32_t((until - start).TotalMinutes() / (HoursBetweenVisits * 60));
    if (neighbours.empty())
        season.visits = due; // who joins later makes up for none of them
    for (; season.visits < due; ++season.visits) {
        // They take turns. With three neighbours, visits 0, 1, 2, 3 fall to the first, second,
        // third and first again.
        const std::int32_t id = neighbours[std::size_t(season.visits) % neighbours.size()]->AccountID;
        // The first neighbour has strength 1, and each higher ID hits a little harder. This counts
        // on the IDs following one another.
        const std::int64_t strength = id - NeighbourIDs().front() + 1;
        // The blow bears the time at which it was due, not the time of the look, so a boss may be
        // recorded as felled hours ago.
        const DateTime time = start.AddHours(HoursBetweenVisits * (season.visits + 1));
        // The raid is looked up anew at every visit, because a blow may have put the next boss in
        // its place. If, say, there were 10 neighbours, one of strength 5 would take 10000 * 12 *
        // 5 / 10 = 60000 from a boss of 1000000 HP. Dividing by 100 first keeps the product small.
        for (const auto difficulty : Difficulties)
            if (const auto raid = RaidOf(guild, difficulty); raid && raid->ClearFlag != Cleared)
                Strike(guild, season, id, raid, raid->InitMonsterHP / 100 * BestBlowPercent * strength / NeighbourCount, time);
    }
}

// Neighbours have no use for mail.
void SendPlaceRewards(const GuildRaidSeason& season, std::int32_t dungeonID)
{
    const auto groups = BMContents::GetGuildDungeonRewardInfo(dungeonID);
    const std::array places{groups->rank1_RewardGroup, groups->rank2_RewardGroup, groups->rank3_RewardGroup,
                            groups->rank4_RewardGroup, groups->rank5_RewardGroup, groups->rank6_RewardGroup,
                            groups->rank7_RewardGroup, groups->rank8_RewardGroup, groups->rank9_RewardGroup,
                            groups->rank10_RewardGroup};
    const auto ranking = season.RankingOf(dungeonID);
    // Stops at the shorter of the two, so with three fighters only the first three groups are
    // used.
    for (std::size_t place = 0; place < std::min(places.size(), ranking.size()); ++place) {
        std::vector<Ref<BRResourceInfo>> rewards;
        for (const auto& reward : BMContents::GetGuildDungeonRewardGroup(places[place]))
            rewards.push_back(reward->ToBRResource());
        // A neighbour still holds his place: a player ranked behind one gets the reward for second
        // place. A group without rewards sends no mail.
        if (!rewards.empty() && !IsNeighbour(ranking[place]->AccountID))
            As(ranking[place]->AccountID, [&] { SendMail("guildRaid.mail"_text, "guildRaid.mail.text"_text, rewards); });
    }
}

// Runs once for each felled boss, called from Strike(). The caller's reference still means the
// fallen boss afterwards, while vecRaid may already hold its successor.
void Clear(BRGuild& guild, const GuildRaidSeason& season, const Ref<BRGuildRaid>& raid, DateTime time)
{
    const auto stage = BMContents::GetDungeonData(raid->DungeonID);
    raid->ClearFlag = Cleared;
    raid->tmClear = guild.tmRaidLastClearTime = time;
    guild.RaidRewardPoint += stage->guildClearPoint;
    ++guild.RaidClearCount;
    SendPlaceRewards(season, raid->DungeonID);
    // The successor takes the slot of its difficulty. After the last stage there is none, so the
    // cleared raid stays in vecRaid, and that is the state ReopenGuildRaid asks for.
    if (const auto next = BMContents::GetDungeonData(stage->NextDungeonID))
        ReplaceOrAppend(guild.vecRaid, NewRaid(season, *next),
                        [](const BRGuildRaid& stored) { return BMContents::GetGuildRadeGradeType(stored.DungeonID); });
}

} // namespace

// Null if the account has no blow on record for that stage this season.
Ref<RaidFights> GuildRaidSeason::FightsOf(std::int32_t accountID, std::int32_t dungeonID) const
{
    return FindFirst(fights, [=](const RaidFights& row) { return row.accountID == accountID && row.dungeonID == dungeonID; });
}

std::vector<Ref<BRGuildRaidPlay>> GuildRaidSeason::RankingOf(std::int32_t dungeonID) const
{
    // Reopening a boss resets its rows but keeps them, so that the fighters retain their share in
    // the season. Such empty rows don't belong in the ranking.
    auto best = Filtered(fights, [dungeonID](const RaidFights& row) { return row.dungeonID == dungeonID && row.count > 0; });
    SortBy(best, [](const auto& row) { return -row->damage; });
    std::vector<Ref<BRGuildRaidPlay>> ranking;
    // An account without a card is left out and leaves no gap, since the rank is counted from the
    // lines already added.
    for (const auto& row : best)
        if (const auto card = CardOf(row->accountID))
            ranking.push_back(Ref<BRGuildRaidPlay>::Of({.AccountID = row->accountID,
                                                        .DungeonID = dungeonID,
                                                        .Damage = row->damage,
                                                        .Nickname = card->NickName,
                                                        .UserRank = BMUserInfo::GetUserRank(card->Exp),
                                                        .RepresentProfile = card->RepresentProfile,
                                                        .Rank = CountOf(ranking) + 1,
                                                        .SkinID = card->SkinID}));
    return ranking;
}

// One line for each present member who has fought, summed over all stages. Someone who has left is
// missing here even though his fights remain. The ranks are given later, when the lines of all
// guilds are sorted together.
std::vector<Ref<BRGuildRaidUserRank>> GuildRaidSeason::Members(const BRGuild& guild) const
{
    std::vector<Ref<BRGuildRaidUserRank>> lines;
    for (const auto& member : MembersOf(guild)) {
        const auto own = Filtered(fights, [&](const RaidFights& row) { return row.accountID == member->AccountID; });
        if (own.empty())
            continue;
        lines.push_back(Ref<BRGuildRaidUserRank>::Of({.GuildUID = guild.UID,
                                                      .GuildName = guild.Name,
                                                      .UserRank = member->UserRank,
                                                      .NickName = member->NickName,
                                                      .RaidPlayCount = Saturate32(SumOf(own, &RaidFights::count)),
                                                      .AccumulateDamage = SumOf(own, &RaidFights::damage),
                                                      .GuildMarkFlag = guild.MarkFlag,
                                                      .GuildColorIndex = guild.MarkColorIndex,
                                                      .GuildContribution = guild.Contribution,
                                                      .UserRepresentProfile = member->TitleUnitID,
                                                      .SkinID = member->SkinID}));
    }
    return lines;
}

// A guild that nobody has looked at for long has still fought the season before. But an older one in which a player has fought
// ends only now, since he has yet to be paid for it.
Ref<GuildRaidSeason> RaidSeasonOf(BRGuild& guild)
{
    const auto season = Shared<GuildRaidSeason>(guild.UID);
    const auto running = SeasonAt(SeasonType::GuildRaid, Now());
    const auto before = SeasonAt(SeasonType::GuildRaid, running->tmStartDate.AddDays(-1));
    // True if a player, and not just neighbours, has struck in the stored season.
    const bool isUnpaid = std::ranges::any_of(season->fights, [](const auto& row) { return !IsNeighbour(row->accountID); });
    // Say 5 is stored and 9 is running. Without a player's blow, 8 is started here, then fought
    // and ended below before 9 begins. With one, 5 itself is ended and 6 to 8 are left out.
    if (season->season < before->iSeasonValue && !isUnpaid)
        StartSeason(guild, *season, before->iSeasonValue);
    if (season->season != running->iSeasonValue) {
        // The order counts: the last visits still add to the result, which is then recorded, and
        // only then is everything wiped for the new season.
        LetNeighboursFight(guild, *season, before->tmStartDate, before->tmEndDate);
        EndSeason(guild, *season);
        StartSeason(guild, *season, running->iSeasonValue);
    }
    // Before the visits, so that a newly opened boss is struck by those still due. Visits already
    // counted aren't repeated for it.
    OpenReachedDifficulties(guild, *season);
    LetNeighboursFight(guild, *season, running->tmStartDate, Now());
    return season;
}

// Null as long as the difficulty isn't open. New bosses replace the old one of their difficulty,
// so there is at most one to find.
Ref<BRGuildRaid> RaidOf(const BRGuild& guild, GuildRaidDifficultyType difficulty)
{
    return FindBy(
        guild.vecRaid, [](const BRGuildRaid& raid) { return BMContents::GetGuildRadeGradeType(raid.DungeonID); }, difficulty);
}

// Gives the stored raid if its boss is the current one, otherwise a picture made for the occasion.
// If stage 3 stands, stage 2 is shown as cleared with no HP and stage 4 as untouched. Such a
// picture isn't in vecRaid, so changing it has no effect on the guild; GuildRaidEnd compares
// references to tell the two apart.
Ref<BRGuildRaid> RaidAt(const BRGuild& guild, const GuildRaidSeason& season, const DungeonData& stage)
{
    const auto raid = RaidOf(guild, stage.areaID);
    if (raid && raid->DungeonID == stage.DungeonID())
        return raid;
    const auto other = NewRaid(season, stage);
    if (raid && BMContents::GetDungeonData(raid->DungeonID)->Stage_index > stage.Stage_index) {
        other->ClearFlag = Cleared;
        other->NowMonsterHP = 0;
        for (const auto& monster : other->vecMonInfo)
            monster->HP = 0;
    }
    return other;
}

bool HasCleared(const BRGuild& guild, const GuildRaidSeason& season, const DungeonData& stage)
{
    // A reopened boss stands again without its flag, so the list of reopened stages is what
    // remembers that it has fallen before.
    return std::ranges::count(season.reopened, stage.DungeonID()) > 0 || RaidAt(guild, season, stage)->ClearFlag == Cleared;
}

// Makes the raid without storing it; the caller decides where it goes.
Ref<BRGuildRaid> NewRaid(const GuildRaidSeason& season, const DungeonData& stage)
{
    const auto raid = Ref<BRGuildRaid>::Of({.DungeonID = stage.DungeonID(), .Season = season.season});
    for (const auto& row : stage.MonsterList()) {
        const std::int64_t hp = RaidHP(row->unit_level);
        raid->vecMonInfo.push_back(Ref<BRGuildRaidMonsterHP>::Of({row->position, hp, hp}));
        // Both totals grow together, so the boss starts whole: two monsters of 15035 give 30070
        // for each.
        raid->NowMonsterHP = raid->InitMonsterHP += hp;
    }
    return raid;
}

Ref<BRGuildRaidRank> GuildLine(const BRGuild& guild)
{
    const auto line = Ref<BRGuildRaidRank>::Of({.GuildUID = guild.UID,
                                                .GuildName = guild.Name,
                                                .GuildMarkFlag = guild.MarkFlag,
                                                .GuildColorIndex = guild.MarkColorIndex,
                                                .GuildContribution = guild.Contribution,
                                                .tmClear = guild.tmRaidLastClearTime,
                                                .RaidRewardPoint = guild.RaidRewardPoint,
                                                .RaidClearCount = guild.RaidClearCount});
    // Without a master these fields keep their defaults, and the line still counts.
    if (const auto master = guild.GetGuildMaster()) {
        line->MasterRepresentProfile = master->TitleUnitID;
        line->MasterNickname = master->NickName;
        line->MasterRank = master->UserRank;
        line->MasterSkinID = master->SkinID;
    }
    return line;
}

// Books one fight and tells whether it has felled the boss. The raid should be one from vecRaid
// that isn't cleared yet, as callers check, otherwise its points and mail would be given again.
bool Strike(BRGuild& guild, GuildRaidSeason& season, std::int32_t accountID, const Ref<BRGuildRaid>& raid, std::int64_t damage,
            DateTime time)
{
    auto fights = season.FightsOf(accountID, raid->DungeonID);
    if (!fights)
        fights = season.fights.emplace_back(Ref<RaidFights>::Of({accountID, raid->DungeonID}));
    // Only a fighter's first blow at this boss adds him to its participants. A blow of 0 damage
    // also counts as a fight.
    if (fights->count++ == 0)
        ++raid->PlayMemberCount;
    // The whole blow, even what goes beyond the boss's HP. GuildRaidEnd takes this value for a
    // fight that is skipped.
    fights->lastDamage = damage;
    // What one monster can't absorb passes to the next. A blow of 100 against 70 and 50 HP takes
    // 70 and then 30, which leaves 20, and 100 is added to the fighter's damage.
    for (const auto& monster : raid->vecMonInfo) {
        const std::int64_t taken = std::min(damage, monster->HP);
        monster->HP -= taken;
        raid->NowMonsterHP -= taken;
        fights->damage += taken;
        damage -= taken;
    }
    if (raid->NowMonsterHP > 0)
        return false;
    Clear(guild, season, raid, time);
    return true;
}

} // namespace Server
