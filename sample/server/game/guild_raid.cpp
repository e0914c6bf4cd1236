// The fights of the guild raid, their rewards, and the season's rankings.
#include "data/rules/guild/guild_raid.h"
#include "base/enums/modes/party_type.h"
#include "content/rows/arena_rows.h"
#include "content/rows/guild_rows.h"
#include "content/tables/constants.h"
#include "data/player/possessions/collection.h"
#include "data/player/possessions/parties.h"
#include "data/rules/arenas/arena_tiers.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/guild/guild_rows.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/battles.h"
#include "sample/server/game/guild_raids.h"
#include "sample/server/game/parties.h"
#include "server/calls/game/guild_raid.h"
#include "server/notices.h"

namespace Server {

namespace {

using Damage = std::vector<Ref<BRPairIntInt64>>;

constexpr std::int32_t StageNotOpen = -9821;
constexpr std::size_t LongestRanking = 100;

// The day and season in which the player has last begun a fight, and the last ones for which he has been paid.
struct GuildRaider {
    std::int32_t ticketDay = -1;
    std::int32_t joinedDay = -1;
    std::int32_t joinedSeason = -1;
    std::int32_t dailyRewardDay = -1;
    std::int32_t rewardedSeason = -1;

    FIELDS(ticketDay, joinedDay, joinedSeason, dailyRewardDay, rewardedSeason)
};

// Where a guild stood at the end of a season in which the account has fought for it.
struct RaidPlace {
    std::int64_t guildUID = -1;
    std::int32_t season = -1;
    std::int32_t rank = -1;
    std::int32_t points = 0;

    FIELDS(guildUID, season, rank, points)
};

// Those for which the account has not been paid.
struct OwedRaidRewards {
    std::vector<Ref<RaidPlace>> places;

    FIELDS(places)
};

// The last season whose places are known.
struct CountedRaids {
    std::int32_t season = -1;

    FIELDS(season)
};

Ref<const DungeonData> StageOf(std::int32_t dungeonID)
{
    Require(BMContents::GetGuildRadeGradeType(dungeonID) != GuildRaidDifficultyType::None);
    return BMContents::GetDungeonData(dungeonID);
}

void GrantGroup(std::int32_t rewardGroup)
{
    for (const auto& reward : BMContents::GetGuildDungeonRewardGroup(rewardGroup))
        Grant(*reward->ToBRResource());
}

void RequireTicket()
{
    Require(OwnMembership()->RaidTicketCount > 0, BMError::Error_CheckGuildRaidNotEnoughtTicket);
}

void PayTicket()
{
    RequireTicket();
    --OwnMembership()->RaidTicketCount;
}

std::int64_t TotalOf(const Damage& damage)
{
    return std::max<std::int64_t>(SumOf(damage, &BRPairIntInt64::second), 0);
}

// What each fight gives, the day's first one, and the last blow.
void PayForFight(std::int32_t dungeonID, bool isLastBlow)
{
    const auto rewards = BMContents::GetGuildDungeonRewardInfo(dungeonID);
    GrantGroup(rewards->rewardGroup);
    if (std::exchange(Own<GuildRaider>()->dailyRewardDay, Season()) != Season())
        GrantGroup(rewards->dailyRewarGroup);
    if (isLastBlow)
        GrantGroup(rewards->FinishRewarGroup);
}

void CountOpening(BRGuild& guild, Ref<BRGuildRaid> opened)
{
    const std::int32_t openings = guild.vecRaid.empty() ? 0 : guild.vecRaid.front()->SeasonOpenCount;
    Require(openings < BMResource::GetGuildRaidMaxTicketCount());
    ReplaceOrAppend(guild.vecRaid, std::move(opened),
                    [](const BRGuildRaid& raid) { return BMContents::GetGuildRadeGradeType(raid.DungeonID); });
    for (const auto& raid : guild.vecRaid)
        raid->SeasonOpenCount = openings + 1;
    TellOfGuild(guild);
}

// Who has come as far later stands lower.
std::tuple<std::int64_t, DateTime> PlaceOf(const BRGuildRaidRank& line)
{
    return {-line.RaidRewardPoint, line.tmClear};
}

std::int64_t PlaceOf(const BRGuildRaidUserRank& line)
{
    return -line.AccumulateDamage;
}

template<class Line> std::vector<Ref<Line>> Ranked(std::vector<Ref<Line>> lines)
{
    SortBy(lines, [](const auto& line) { return PlaceOf(*line); });
    for (std::int32_t rank = 0; const auto& line : lines)
        line->Rank = ++rank;
    return lines;
}

template<class Line> std::vector<Ref<Line>> TopOf(const std::vector<Ref<Line>>& lines)
{
    auto ranked = Ranked(lines);
    ranked.resize(std::min(ranked.size(), LongestRanking));
    return ranked;
}

std::vector<Ref<BRGuildRaidRank>> GuildsBefore()
{
    std::vector<Ref<BRGuildRaidRank>> guilds;
    for (const auto& guild : All<BRGuild>())
        if (const auto season = RaidSeasonOf(*guild); !season->fightersBefore.empty())
            guilds.push_back(season->guildBefore.Clone());
    return guilds;
}

// As soon as a season is over. Whoever leaves his guild afterwards keeps his reward.
void CountUpEndedSeason()
{
    const std::int32_t ended = Season(SeasonType::GuildRaid) - 1;
    if (std::exchange(Shared<CountedRaids>()->season, ended) == ended)
        return;
    for (const auto& line : Ranked(GuildsBefore()))
        for (const std::int32_t fighterID : RaidSeasonOf(*Find<BRGuild>(line->GuildUID))->fightersBefore) {
            if (IsNeighbour(fighterID) || std::exchange(Shared<GuildRaider>(fighterID)->rewardedSeason, ended) == ended)
                continue;
            Shared<OwedRaidRewards>(fighterID)->places.push_back(
                Ref<RaidPlace>::Of({line->GuildUID, ended, line->Rank, Saturate32(line->RaidRewardPoint)}));
        }
}

std::vector<Ref<BRResourceInfo>> RewardsOf(const RaidPlace& place)
{
    std::vector<Ref<BRResourceInfo>> rewards;
    for (const auto& row : BMContents::GetRewardRanking(SeasonRankingType::GuildRaid))
        if (place.rank >= row->RangeMin && place.rank <= row->RangeMax)
            std::ranges::copy(row->GetReward(), std::back_inserter(rewards));
    return rewards;
}

} // namespace

HANDLER(GetGuildRaidInfo, std::int32_t dungeonID)
{
    const auto stage = StageOf(dungeonID);
    const auto season = RaidSeasonOf(*OwnGuild());
    const auto own = season->FightsOf(AccountID(), dungeonID);
    Reply(RaidAt(*OwnGuild(), *season, *stage), season->RankingOf(dungeonID), own ? own->lastDamage : 0);
}

// The ticket is taken with the fight's report: it costs none if the player is cut off, or if another member fells the boss.
HANDLER(GuildRaidStart, std::int32_t dungeonID, PartySlots changed)
{
    const auto season = RaidSeasonOf(*OwnGuild());
    const auto raid = RaidOf(*OwnGuild(), StageOf(dungeonID)->areaID);
    Require(raid && raid->DungeonID == dungeonID && raid->ClearFlag != Cleared, StageNotOpen);
    RequireTicket();
    const auto party = MergePartyFor(dungeonID, ToInt(PartyType::GuildDungeon), changed);
    BeginBattle(dungeonID);
    Own<GuildRaider>()->joinedDay = Season();
    Own<GuildRaider>()->joinedSeason = season->season;
    Reply(party, raid);
}

// Where the guild stands now in that difficulty: so the battle learns that another member has felled its boss. Then it ends
// unreported.
HANDLER(GetGuildRaidSyncInfo, std::int32_t dungeonID)
{
    RaidSeasonOf(*OwnGuild());
    Reply(Require(RaidOf(*OwnGuild(), StageOf(dungeonID)->areaID)));
}

// A blow at a boss that has fallen meanwhile, or of a season that has ended, does nothing more; the fight itself is paid all the
// same. One that began before midnight has cost a ticket of that day, which is gone.
HANDLER(GuildRaidEnd, std::int32_t dungeonID, Damage damage, std::string, std::int32_t endType)
{
    const auto guild = OwnGuild();
    const auto stage = StageOf(dungeonID);
    const auto season = RaidSeasonOf(*guild);
    auto raid = RaidAt(*guild, *season, *stage);
    const bool isHere = raid == RaidOf(*guild, stage->areaID) && raid->ClearFlag != Cleared;

    std::int64_t dealt = TotalOf(damage);
    bool counts = true;
    if (endType == AutoClear) {
        const auto own = season->FightsOf(AccountID(), dungeonID);
        Require(isHere, BMError::Error_SkipGuildRaidAlreadyClearedDungeon);
        Require(bool(own), BMError::Error_SkipGuildRaidNotYetPlayDungeon);
        Require(own->lastDamage > 0, BMError::Error_SkipGuildRaidIngameDamageIsZero);
        dealt = own->lastDamage;
    } else {
        counts = EndsBattle(dungeonID);
    }

    if (counts) {
        const auto raider = Own<GuildRaider>();
        if (endType == AutoClear || raider->joinedDay == Season())
            PayTicket();
        const bool isInTime = isHere && (endType == AutoClear || raider->joinedSeason == season->season);
        const bool isLastBlow = isInTime && Strike(*guild, *season, AccountID(), raid, dealt, Now());
        if (dealt > 0)
            PayForFight(dungeonID, isLastBlow);
        CountPlay(*stage, isLastBlow);
        TellAllOfGuild(*guild);
    }
    Reply(raid, season->RankingOf(dungeonID), Changes(), OwnMembership());
}

// Every member may claim the reward of each stage that the guild has cleared, once in a season.
HANDLER(GetGuildRaidReward, std::int32_t dungeonID, bool /*isAreaClear*/)
{
    const auto stage = StageOf(dungeonID);
    const auto season = RaidSeasonOf(*OwnGuild());
    Require(HasCleared(*OwnGuild(), *season, *stage));
    Require(BMUserInfo::GetCollectionValue(CollectionType::DungeonClearCount, dungeonID, season->season) < 1);
    SetCounter(CollectionType::DungeonClearCount, dungeonID, season->season, 1);
    GrantGroup(BMContents::GetGuildDungeonRewardInfo(dungeonID)->clearRewardGroup);
    Reply(Changes());
}

// The guild's funds open a difficulty before its level does.
HANDLER(OpenGuildRaid, std::int32_t dungeonID)
{
    const auto guild = OwnGuild();
    const auto stage = StageOf(dungeonID);
    const auto season = RaidSeasonOf(*guild);
    Require(OwnMembership()->IsManageGuild(), BMError::GuildRaidOnlyGuildMasterCanOpen);
    Require(!RaidOf(*guild, stage->areaID) && stage->PreDungeonID() == -1);
    Require(guild->Donation >= stage->guildOpenCost, TooPoor);
    CountOpening(*guild, NewRaid(*season, *stage));
    guild->Donation -= stage->guildOpenCost;
    Reply(PublicRecord(*guild), OwnMembership());
}

// A difficulty's last boss can be fought again when it has fallen. Who has fought it keeps his share in the season.
HANDLER(ReopenGuildRaid, std::int32_t dungeonID)
{
    const auto guild = OwnGuild();
    const auto season = RaidSeasonOf(*guild);
    Require(OwnMembership()->IsManageGuild(), BMError::GuildRaidOnlyGuildMasterCanReOpen);
    const auto raid = Require(RaidOf(*guild, StageOf(dungeonID)->areaID));
    Require(raid->DungeonID == dungeonID && raid->ClearFlag == Cleared);
    for (const auto& fights : season->fights)
        if (fights->dungeonID == dungeonID)
            *fights = {fights->accountID, dungeonID};
    season->reopened.push_back(dungeonID);
    CountOpening(*guild, NewRaid(*season, *StageOf(dungeonID)));
    Reply(PublicRecord(*guild), OwnMembership());
}

HANDLER(GetGuileRaidRank)
{
    std::vector<Ref<BRGuildRaidRank>> guilds;
    std::vector<Ref<BRGuildRaidUserRank>> members, membersBefore;
    for (const auto& guild : All<BRGuild>()) {
        const auto season = RaidSeasonOf(*guild);
        if (!season->fights.empty())
            guilds.push_back(GuildLine(*guild));
        std::ranges::copy(season->Members(*guild), std::back_inserter(members));
        std::ranges::copy(season->membersBefore, std::back_inserter(membersBefore));
    }
    Reply(TopOf(guilds), TopOf(GuildsBefore()), TopOf(members), TopOf(membersBefore));
}

// After a season, who has fought in it gets the rewards of his guild's place.
HANDLER(CheckGuildRaidInfo)
{
    const auto guild = OwnGuild();
    RaidSeasonOf(*guild);
    CountUpEndedSeason();
    const auto ranking = Ref<BRRankingInfo>::Make();
    auto& owed = Own<OwedRaidRewards>()->places;
    if (const auto place = FindBy(owed, &RaidPlace::guildUID, guild->UID)) {
        std::erase(owed, place);
        *ranking = {place->season, place->rank, place->points};
        Grant(RewardsOf(*place));
    }
    Reply(ranking, guild->vecRaid, Changes());
}

// What he has earned for a guild that is no longer his comes by mail.
WHEN(LogsIn)
{
    if (const std::int32_t joined = Own<GuildRaider>()->joinedSeason; joined != -1 && joined < Season(SeasonType::GuildRaid))
        CountUpEndedSeason();
    auto& owed = Own<OwedRaidRewards>()->places;
    for (const auto& place : std::exchange(owed, {}))
        if (place->guildUID == State().GuildInfo->UID)
            owed.push_back(place);
        else if (const auto rewards = RewardsOf(*place); !rewards.empty())
            SendMail("guildRaid.seasonRewards"_text, "guildRaid.mail.former"_text, rewards);
}

// New tickets each day. No change set carries them.
WHEN(TimePasses)
{
    const auto guild = GuildOf(AccountID());
    const auto member = guild ? MemberOf(*guild, AccountID()) : nullptr;
    const bool isNewDay = std::exchange(Own<GuildRaider>()->ticketDay, Season()) != Season();
    if (!member || !isNewDay)
        return;
    RenewRaidTickets(*member);
    Tell(AccountID()).GuildMemberInfoUpdateNot(member);
}

// His guild has just felled its first boss, unless players are at it, and he has struck the next.
WHEN(MadeVeteran)
{
    SetTeam(ToInt(PartyType::GuildDungeon), BMUserInfo::GetPartyUnitInfo(ToInt(PartyType::Dungeon)));
    const auto guild = GuildOf(AccountID());
    if (!guild)
        return;
    const auto season = RaidSeasonOf(*guild);
    const auto raid = RaidOf(*guild, GuildRaidDifficultyType::Easy);
    const auto companions = Filtered(MembersOf(*guild), [](const BRGuildMember& other) { return IsNeighbour(other.AccountID); });
    const std::int32_t victor = companions.empty() ? AccountID() : companions.back()->AccountID;
    const bool isLeftToHim =
        std::ranges::all_of(season->fights, [](const auto& fights) { return IsNeighbour(fights->accountID); });
    if (BMContents::GetDungeonData(raid->DungeonID)->PreDungeonID() == -1 && isLeftToHim)
        Strike(*guild, *season, victor, raid, raid->NowMonsterHP, Now());
    const auto next = RaidOf(*guild, GuildRaidDifficultyType::Easy);
    if (next->ClearFlag != Cleared)
        Strike(*guild, *season, AccountID(), next, std::min(next->InitMonsterHP / 12, next->NowMonsterHP - 1), Now());
}

} // namespace Server
