// Guild wars beside their battles: applying, defending, what both sides see, and the records.
#include "data/rules/guild/guild_wars.h"
#include "content/rows/guild_rows.h"
#include "data/rules/guild/guild_buffs.h"
#include "sample/server/core/field_walks.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/guild_war.h"
#include "sample/server/game/parties.h"
#include "server/calls/game/guild_wars.h"

namespace Server {

namespace {

using enum GuildWarsSeasonType;

// Cuts the damage lists of both guilds; the ranking of guilds is shown whole.
constexpr std::size_t RanksShown = 5;
constexpr std::int32_t DaysBetweenWars = 14;

const std::vector<std::int32_t> DefenceTeams{ToInt(WarDefenceParties[0]), ToInt(WarDefenceParties[1])};

// The veteran's guild has these behind it, the latest first: its points and the other's.
constexpr std::pair<std::int32_t, std::int32_t> VeteransWars[]{{11, 8}, {7, 9}, {9, 9}, {12, 6}};

// Who is in no guild is refused by OwnMembership with its own error; the one given here is for
// members who aren't the master.
Ref<BRGuild> MasteredGuild(BMError otherwise)
{
    Require(OwnMembership()->IsGuildMaster(), otherwise);
    return OwnGuild();
}

// The others online are told, and the caller gets the same record to put in his answer, since
// TellOfGuild leaves him out.
Ref<BRGuildBase> Published(const BRGuild& guild)
{
    TellOfGuild(guild);
    return PublicRecord(guild);
}

// What each war has earned, by mail: those of his present guild, or all others. True when there was one.
bool PayOwedRewards(bool ofPresentGuild)
{
    auto& owed = Own<OwedWarRewards>()->wars;
    // The comparison with the flag picks one side or the other: with false, it keeps the wars
    // whose guild is not his present one. The result is a list of its own, so the loop can erase
    // from the owed wars while it runs.
    const auto wars =
        Filtered(owed, [=](const BRGuildWarsMatch& war) { return (war.GuildUID == State().GuildInfo->UID) == ofPresentGuild; });
    for (const auto& war : wars) {
        // Taken off the list before the mail goes out, so that no later call pays it again.
        std::erase(owed, war);
        SendMail("guildWars.mail"_text, "guildWars.mail.text"_text, BMContents::GetGuildWarsTotalRewardList(*war));
    }
    return !wars.empty();
}

// Of one guild, the best first.
std::vector<Ref<BRGuildWarsUserPveRank>> DamageRanks(const GuildWar& war, std::int64_t guildUID)
{
    // Copied deeply, because the ranks are written into the lines and the war's own lines should
    // stay as they are.
    auto ranks = DeepCopy(Filtered(war.damages, [=](const BRGuildWarsUserPveRank& line) { return line.GuildUID == guildUID; }));
    SortBy(ranks, [](const Ref<BRGuildWarsUserPveRank>& line) { return -line->AccumulateDamage; });
    // The smaller of the two, as resizing a short list to five would append empty references: 3
    // lines stay 3, and 8 become 5.
    ranks.resize(std::min(ranks.size(), RanksShown));
    for (std::int32_t rank = 0; const auto& line : ranks)
        line->Rank = ++rank;
    return ranks;
}

// The neighbours' guilds have been at war as long as they exist.
std::int32_t WarPoints(const BRGuild& guild, std::int32_t masterID)
{
    // Only whole fortnights count. A neighbour's guild that is 45 days old has had 45 / 14 = 3
    // wars, and with a master whose id leaves 2 when divided by 4 each is worth 10 points, so 30
    // are added to its own.
    const std::int32_t wars = IsNeighbour(masterID) ? (Now() - guild.tmCreateTime).Days() / DaysBetweenWars : 0;
    return guild.GuildWarRewardPoint + wars * (8 + masterID % 4);
}

std::vector<Ref<BRGuildWarsRank>> GuildRanks()
{
    std::vector<Ref<BRGuildWarsRank>> ranks;
    for (const auto& guild : All<BRGuild>()) {
        const auto master = guild->GetGuildMaster();
        // A guild without a master has nobody to show in its line, so it is left out and takes up
        // no rank.
        if (!master)
            continue;
        ranks.push_back(Ref<BRGuildWarsRank>::Of({.GuildUID = guild->UID,
                                                  .GuildName = guild->Name,
                                                  .GuildMarkFlag = guild->MarkFlag,
                                                  .GuildColorIndex = guild->MarkColorIndex,
                                                  .GuildContribution = guild->Contribution,
                                                  .MasterRepresentProfile = master->TitleUnitID,
                                                  .MasterNickname = master->NickName,
                                                  .MasterRank = master->UserRank,
                                                  .GuildWarsRewardPoint = WarPoints(*guild, master->AccountID),
                                                  .MasterSkinID = master->SkinID}));
    }
    SortBy(ranks, [](const Ref<BRGuildWarsRank>& line) { return -line->GuildWarsRewardPoint; });
    // Numbered after sorting, from 1. Guilds with equal points still get different ranks.
    for (std::int32_t rank = 0; const auto& line : ranks)
        line->Rank = ++rank;
    return ranks;
}

void MakeUpPastWars(BRGuild& guild)
{
    // Without another guild there is nobody to have fought against, and the division below would
    // be by zero.
    const auto rivals = Filtered(All<BRGuild>(), [&](const BRGuild& other) { return other.UID != guild.UID; });
    if (rivals.empty())
        return;
    auto& past = Shared<GuildWar>(guild.UID)->past;
    for (const auto& [points, theirs] : VeteransWars) {
        // The length of the list serves as the counter, so rivals take turns: with three of them
        // and an empty list, the four wars go to the first, second, third and first again.
        const BRGuild& rival = *rivals[past.size() % rivals.size()];
        // The season is worked out before the entry is added. Wars are two seasons apart, so if
        // the next is 20, an empty list gets 18, 16, 14 and 12, the latest first.
        past.push_back(Ref<BRGuildWarsMatch>::Of({.GuildUID = guild.UID,
                                                  .MatchGuildUID = rival.UID,
                                                  .Season = NextWarSeason() - 2 * (CountOf(past) + 1),
                                                  .PvpTotalPoint = points,
                                                  .MatchGuildPvpTotalPoint = theirs,
                                                  .PvpGroupCount = BMContents::GetGuildWarInfoList().front()->UserCount,
                                                  .MatchGuildName = rival.Name,
                                                  .MatchGuildMarkFlag = rival.MarkFlag,
                                                  .MatchGuildMarkColorIndex = rival.MarkColorIndex}));
        // Raises just one of the three counters, so that the tally agrees with the list: the four
        // wars give two wins, one defeat, one draw and 39 points.
        ++(points > theirs ? guild.GuildWarWinCount : points < theirs ? guild.GuildWarLoseCount : guild.GuildWarDrawCount);
        guild.GuildWarRewardPoint += points;
    }
}

} // namespace

HANDLER(GuildWarsApplication)
{
    const auto guild = MasteredGuild(BMError::Error_GuildWarsNotGuildMaster);
    // Called for its effect: a war that has ended is counted up before the guild's entry changes.
    WarOf(*guild);
    Require(WarPhase() == Apply);
    EnterWar(*guild);
    Reply(Published(*guild));
}

HANDLER(GuildWarsCancel)
{
    const auto guild = MasteredGuild(BMError::Error_GuildWarsNotGuildMaster);
    WarOf(*guild);
    // The second condition also guards the next line, which needs the entry to exist.
    Require(WarPhase() == Apply && guild->GuildWarsMatch);
    // The entry stays and only its season is cleared, so the chosen buffs remain in it.
    guild->GuildWarsMatch->Season = -1;
    Reply(Published(*guild));
}

HANDLER(ChangeGuildWarsBuff, std::vector<std::int32_t> buffs)
{
    const auto guild = MasteredGuild(BMError::Error_GuildWarsCanNotSelectBuff);
    // Number, repeats and unknown buffs are all checked before anything is changed, so a refused
    // choice leaves the old one.
    Require(buffs.size() == BMGuild::WarBuffsOfGuild, BMError::Error_GuildWarsBuffMustBeSelectTwo);
    RequireDistinct(buffs);
    for (const std::int32_t buff : buffs)
        Require(BMGuild::GetGuildWarsBuffInfo(buff));
    // The buffs are kept in the guild's entry, so they can't be chosen before it has one.
    Require(WarPhase() == Apply && guild->GuildWarsMatch);
    guild->GuildWarsMatch->vecBuffInfo = buffs;
    Reply(Published(*guild));
}

// Open to every member, not just the master, as each sets up his own two teams.
HANDLER(GuildWarsDefensePartyChange, PartySlots changed)
{
    const auto guild = OwnGuild();
    Require(WarPhase() == Apply);
    MergeParties(DefenceTeams, changed, BMError::Error_GuildWarsTeamEmptySet);
    // After the merge, because a member may just have completed his second team. The others are
    // told last, so that they get the new count.
    CountReadyMembers(*guild);
    TellOfGuild(*guild);
    Reply(changed);
}

// A screen may have outlasted the season, so this tells which one runs. It shows the result of a new season's last war, if that
// was this guild's.
HANDLER(CheckGuildWarsInfo)
{
    const auto guild = OwnGuild();
    // Comes before the payments, so that a war which ends with this call is already counted up
    // when they are made.
    const auto war = WarOf(*guild);
    // The answer is ignored here: a reward from a former guild is paid, but must not make the
    // screen show a result for the present one.
    PayOwedRewards(/*ofPresentGuild=*/false);
    const bool isNewSeason = PayOwedRewards(/*ofPresentGuild=*/true);
    RenewWarPlays();
    const auto changes = Changes();
    changes->vecSeasonValue.push_back(SeasonAt(SeasonType::GuildWars, Now()));
    Reply(PublicRecord(*guild), war->isOver ? nullptr : war->opponent, changes, State().guildWarsUnit, State().guildWarsPlay,
          isNewSeason);
}

// The request has the guild's uid cut to 32 bits.
HANDLER(GetGuildWarsPvpIndex, std::int32_t guildID, std::int32_t index)
{
    const auto guild = OwnGuild();
    const auto war = WarOf(*guild);
    // A uid of 4294967301, which is 2^32 + 5, is asked for as 5, so both sides are cut the same
    // way before comparing.
    const auto isNamed = [guildID](const BRGuildBase& side) { return static_cast<std::int32_t>(side.UID) == guildID; };
    Require(!war->isOver && war->opponent && (isNamed(*guild) || isNamed(*war->opponent)));
    const BRGuildBase& side = isNamed(*guild) ? *guild : *war->opponent;
    const auto slot = Require(FindBy(side.vecGuildWarsPvpIndex, &BRGuildWarsPvpIndex::Index, index));
    // Runs as the slot's owner, so that his teams and stats are read instead of those of the
    // player who looks.
    const auto [teams, stats] =
        As(slot->AccountID, [] { return std::pair(TeamsIn(DefenceTeams), State().vecAwakenStat.Values()); });
    Reply(AsSeenByAttacker(*guild, *slot), teams.slots, teams.heroes, stats);
}

HANDLER(GetGuildWarsRankInfo)
{
    const auto guild = OwnGuild();
    const auto war = WarOf(*guild);
    Require(!war->isOver && war->opponent);
    Reply(guild->GuildWarsMatch, DamageRanks(*war, guild->UID), DamageRanks(*war, war->opponent->UID));
}

HANDLER(GetGuildWarsTotalRankInfo)
{
    const auto guild = OwnGuild();
    // WarOf comes first, so that a war which has just ended can already be at the head of the
    // list.
    const auto& past = WarOf(*guild)->past;
    Reply(past.empty() ? nullptr : past.front(), past, GuildRanks());
}

// Who has changed his guild is paid for the old one's wars, even if nobody there has looked since.
WHEN(LogsIn)
{
    CountUpEndedWars();
    // What his present guild owes him waits for CheckGuildWarsInfo, which also has to report that
    // there was something.
    PayOwedRewards(/*ofPresentGuild=*/false);
}

WHEN(MadeNeighbour)
{
    // Both defence teams are needed, or the neighbour could not be attacked in a war.
    SetStrongestTeams(DefenceTeams);
}

// He is ready for war. His guild has fought before, and is entered for the next one.
WHEN(MadeVeteran)
{
    SetStrongestTeams(DefenceTeams);
    SetStrongestTeams({ToInt(PartyType::GuildWarsAttackPvp)});
    SetStrongestTeams({ToInt(PartyType::GuildWarsAttackPve)});
    // Looked up this way because OwnGuild would refuse a player without a guild, and here he is
    // just passed over.
    const auto guild = GuildOf(AccountID());
    if (!guild || !MemberOf(*guild, AccountID())->IsGuildMaster())
        return;
    const auto war = WarOf(*guild); // it may be fighting already
    // The made-up wars go to the end of the list, behind any real one that was counted up a line
    // earlier.
    MakeUpPastWars(*guild);
    // A guild that is already fighting keeps its entry and its buffs.
    if (!war->isOver)
        return;
    EnterWar(*guild);
    // Only after EnterWar is there an entry that can hold the buffs.
    guild->GuildWarsMatch->vecBuffInfo = FavouriteWarBuffs(*guild);
}

} // namespace Server
