/*
 * Pairs guilds for a war, plays the battles of the neighbours in it and counts up the result. All
 * of this happens when somebody looks: WarOf brings a guild's war up to the present moment, and
 * the other entry points go through it or work on what it has prepared. The guild's record holds
 * its own slots and tally; the GuildWar holds the opponent with his, the damages, the sharers and
 * the time up to which neighbours have fought. The two tallies describe the same war from opposite
 * sides, so a change to one has to be mirrored in the other.
 */
#include "sample/server/game/guild_war.h"

#include "content/rows/guild_rows.h"
#include "data/player/battles/guild_battles.h"
#include "data/player/possessions/parties.h"
#include "data/player/user_rank.h"
#include "data/rules/guild/guild_buffs.h"
#include "data/rules/guild/guild_wars.h"
#include "engine/core/numbers.h"
#include "sample/server/core/handler.h"

namespace Server {

namespace {

using enum GuildWarsIndexType;

// Battles 0 and 1 of a neighbour go against parties; the one after them, number 2, goes against
// the boss.
constexpr std::int32_t AttacksOfNeighbour = 2;
constexpr std::size_t WarsKept = 20;

// An attacker who has not reported by then lets others at the party.
constexpr std::int32_t LongestAttackMinutes = 30;

// A team deals so much to the boss for each point of its power.
constexpr std::int64_t DamageForPower = 4;

// A neighbour's battle, at his own time of the war.
struct NeighboursBattle {
    DateTime time;
    std::int32_t accountID;
    bool isOfOpponent;
    bool isAgainstBoss;
};

// A neighbour counts as ready without a look at his parties. For a player all defence parties must
// be filled, and they are read in his name, since the lookup takes no account.
bool HasDefence(std::int32_t accountID)
{
    const auto isFilled = [](PartyType party) { return !BMUserInfo::GetPartyUnitInfo(ToInt(party)).empty(); };
    return IsNeighbour(accountID) || As(accountID, [&] { return std::ranges::all_of(WarDefenceParties, isFilled); });
}

// The players first, then the strongest.
std::vector<Ref<Card>> Defenders(const BRGuild& guild)
{
    std::vector<Ref<Card>> cards;
    for (const auto& member : MembersOf(guild))
        if (HasDefence(member->AccountID))
            cards.push_back(Require(CardOf(member->AccountID)));
    SortBy(cards, [](const Ref<Card>& card) { return std::pair(IsNeighbour(card->AccountID), -card->power); });
    return cards;
}

// The largest war for which both have enough; 0 for none.
std::int32_t SizeFor(std::size_t defenders)
{
    // The last row that fits wins, so the table has to be in ascending order. With rows for 5, 10
    // and 15, twelve defenders give 10.
    std::int32_t size = 0;
    for (const auto& war : BMContents::GetGuildWarInfoList())
        if (std::cmp_less_equal(war->UserCount, defenders))
            size = war->UserCount;
    return size;
}

bool IsLedByNeighbour(const BRGuild& guild)
{
    const auto master = guild.GetGuildMaster();
    return master && IsNeighbour(master->AccountID);
}

std::vector<Ref<BRGuildWarsPvpIndex>> SlotsOf(std::int64_t guildUID, const std::vector<Ref<Card>>& defenders, std::int32_t size)
{
    // There must be at least `size` defenders, which the caller ensures by taking the size from
    // the smaller side. Whoever comes later in their order gets no slot. Indices begin at 1, as
    // the count is taken before the slot is added.
    std::vector<Ref<BRGuildWarsPvpIndex>> slots;
    for (const auto& card : std::span(defenders).first(static_cast<std::size_t>(size)))
        slots.push_back(Ref<BRGuildWarsPvpIndex>::Of({.GuildUID = guildUID,
                                                      .Season = Season(SeasonType::GuildWars),
                                                      .Index = CountOf(slots) + 1,
                                                      .AccountID = card->AccountID,
                                                      .DefenseParty1Attack = ToInt(Attack_Possible),
                                                      .DefenseParty2Attack = ToInt(Attack_Possible),
                                                      .NickName = card->NickName,
                                                      .UserRank = BMUserInfo::GetUserRank(card->Exp),
                                                      .UserRepresentProfile = card->RepresentProfile,
                                                      .UserSkinID = card->SkinID}));
    return slots;
}

// Points and damage start at zero, but the buffs are taken over from the record that this one is
// about to replace.
Ref<BRGuildWarsMatch> TallyAgainst(const BRGuildBase& own, const BRGuildBase& other, std::int32_t size)
{
    return Ref<BRGuildWarsMatch>::Of(
        {.GuildUID = own.UID,
         .MatchGuildUID = other.UID,
         .Season = Season(SeasonType::GuildWars),
         .PvpTotalPoint = 0,
         .PveTotalDamage = 0,
         .MatchGuildPvpTotalPoint = 0,
         .MatchGuildPveTotalDamage = 0,
         .PvpGroupCount = size,
         .MatchGuildName = other.Name,
         .MatchGuildMarkFlag = other.MarkFlag,
         .MatchGuildMarkColorIndex = other.MarkColorIndex,
         .vecBuffInfo = own.GuildWarsMatch ? own.GuildWarsMatch->vecBuffInfo : std::vector<std::int32_t>()});
}

// The neighbours' guilds take turns. Where none is large enough, the guild meets its mirror, which has already beaten each
// member's first party and attacks no more.
Ref<BRGuild> RivalOf(const BRGuild& guild)
{
    const auto rivals = Filtered(All<BRGuild>(), [&](const BRGuild& other) {
        return other.UID != guild.UID && IsLedByNeighbour(other) && SizeFor(Defenders(other).size()) > 0;
    });
    // Wars fall on even seasons only, so half the season grows by one from war to war. Among three
    // rivals, seasons 10, 12 and 14 choose numbers 2, 0 and 1.
    return rivals.empty() ? nullptr : rivals[static_cast<std::size_t>(Season(SeasonType::GuildWars) / 2) % rivals.size()];
}

void FindOpponent(BRGuild& guild, GuildWar& war)
{
    war.season = Season(SeasonType::GuildWars);
    war.isOver = true; // until an opponent is found
    war.opponent = nullptr;
    war.damages.clear();
    war.members.clear();
    // Counting from the start of the season rather than from now makes up for the battles that
    // were due before anybody looked.
    war.foughtUntil = SeasonAt(SeasonType::GuildWars, Now())->tmStartDate;
    guild.vecGuildWarsPvpIndex.clear();

    const auto own = Defenders(guild);
    // The season is already noted and the war marked as over, so a guild that is too small isn't
    // matched again until another season.
    if (SizeFor(own.size()) == 0)
        return;
    const auto rival = RivalOf(guild);
    const auto theirs = rival ? Defenders(*rival) : own;
    const std::int32_t size = SizeFor(std::min(own.size(), theirs.size()));
    war.opponent = PublicRecord(rival ? *rival : guild);
    war.isOver = false;
    // The mirror gets the guild's uid negated, which keeps the two sides apart. This has to come
    // before the slots and tallies, which copy the uid.
    if (!rival)
        war.opponent->UID = -guild.UID;

    // AddSharer compares seasons and lists of members, so both had to be renewed before this loop.
    for (const auto& member : MembersOf(guild))
        AddSharer(war, member->AccountID);
    guild.vecGuildWarsPvpIndex = SlotsOf(guild.UID, own, size);
    war.opponent->vecGuildWarsPvpIndex = SlotsOf(war.opponent->UID, theirs, size);
    guild.GuildWarsMatch = TallyAgainst(guild, *war.opponent, size);
    war.opponent->GuildWarsMatch = TallyAgainst(*war.opponent, guild, size);
    war.opponent->GuildWarsMatch->vecBuffInfo = FavouriteWarBuffs(*war.opponent);
    // The same points stand in both tallies, once as the guild's view of its opponent and once as
    // the mirror's own. In a war of 10 the mirror begins with 10.
    if (!rival)
        guild.GuildWarsMatch->MatchGuildPvpTotalPoint = war.opponent->GuildWarsMatch->PvpTotalPoint = size;
}

// A share of the war's length, which spreads the battles over it.
double MomentOf(std::int32_t accountID, std::int32_t season, std::int32_t battle)
{
    // The moment depends on nothing but the arguments, so a battle keeps its time however often it
    // is worked out. Account 1 in season 2 has battle 0 at 721/997 of the war, about 0.72, and
    // battle 1 at 55/997, about 0.06. The products are 64 bits wide, because an account above some
    // 271,000 would overflow 32.
    constexpr std::int64_t Steps = 997;
    return static_cast<double>((accountID * std::int64_t(7919) + season * std::int64_t(389) + battle * std::int64_t(331)) %
                               Steps) /
           Steps;
}

std::vector<NeighboursBattle> BattlesSince(const BRGuild& guild, const GuildWar& war)
{
    // The season is that of the last look, not the present one: a war that ended in the meantime
    // is still played on its own dates, and no further than its end.
    const auto season = SeasonAt(SeasonType::GuildWars, war.foughtUntil);
    const DateTime end = std::min(Now(), season->tmEndDate);
    std::vector<NeighboursBattle> battles;
    const auto add = [&](const BRGuildWarsPvpIndex& slot, bool isOfOpponent) {
        for (std::int32_t battle = 0; IsNeighbour(slot.AccountID) && battle <= AttacksOfNeighbour; ++battle) {
            const double seconds = (season->tmEndDate - season->tmStartDate).ExactSeconds();
            const DateTime time = season->tmStartDate.AddSeconds(seconds * MomentOf(slot.AccountID, war.season, battle));
            // The last look itself is excluded and the end included, so a battle on the border
            // between two looks isn't fought twice.
            if (time > war.foughtUntil && time <= end)
                battles.push_back({time, slot.AccountID, isOfOpponent, battle == AttacksOfNeighbour});
        }
    };
    for (const auto& slot : guild.vecGuildWarsPvpIndex)
        add(*slot, false);
    for (const auto& slot : war.opponent->vecGuildWarsPvpIndex)
        add(*slot, true);
    // Order matters, since a party beaten in an earlier battle is no longer a target in a later
    // one.
    SortBy(battles, [](const NeighboursBattle& battle) { return battle.time; });
    return battles;
}

// The states are seen from the defender's side: Attack_Win means that the party has held, so it
// may be attacked again, while Attack_Lose means that it is beaten for good. A party under attack
// is closed to others for the time being.
bool IsOpen(BRGuildWarsPvpIndex& slot, PartyType party)
{
    const std::int32_t state = PartyOf(slot, party).state;
    return state == ToInt(Attack_Possible) || state == ToInt(Attack_Win);
}

void AttackSomeone(BRGuildBase& attackers, BRGuildBase& defenders, const Card& attacker)
{
    std::vector<std::pair<Ref<BRGuildWarsPvpIndex>, PartyType>> targets;
    for (const auto& slot : defenders.vecGuildWarsPvpIndex)
        for (const PartyType party : WarDefenceParties)
            if (IsOpen(*slot, party))
                targets.emplace_back(slot, party);
    if (targets.empty())
        return;
    const auto [slot, party] = Draw(targets);
    const double defence = Require(CardOf(slot->AccountID))->power;
    // The stronger side is favoured but not certain to win: 300 against 100 wins if Chance() is
    // below 0.75. Both powers are those of the whole card, not of the single party.
    EndAttack(attackers, defenders, *slot, party, attacker, Chance() * (attacker.power + defence) < attacker.power);
}

void LetNeighboursFight(BRGuild& guild, GuildWar& war)
{
    for (const auto& battle : BattlesSince(guild, war)) {
        BRGuildBase& attackers = battle.isOfOpponent ? *war.opponent : guild;
        BRGuildBase& defenders = battle.isOfOpponent ? guild : *war.opponent;
        const auto card = Require(CardOf(battle.accountID));
        // The boss comes first in this choice, so a side that IsGuildWarsAI names still deals
        // damage to him and only leaves out its attacks on parties. A power of 1000 deals 4000.
        if (battle.isAgainstBoss)
            AddDamage(war, attackers, defenders, *card, card->power * DamageForPower);
        else if (!guild.IsGuildWarsAI(attackers.UID))
            AttackSomeone(attackers, defenders, *card);
    }
    // Moved on only after the battles are fought, as the list above was made from the old value.
    war.foughtUntil = Now();
}

void EndForgottenAttacks(BRGuildBase& defenders)
{
    // PartyOf hands out references, so setting the state here changes the slot itself. An attack
    // begun at 12:00 still holds the party at 12:30 and loses it at the first look after that.
    for (const auto& slot : defenders.vecGuildWarsPvpIndex)
        for (const PartyType type : WarDefenceParties)
            if (const auto party = PartyOf(*slot, type);
                party.state == ToInt(Attack_Proceeding) && party.time.AddMinutes(LongestAttackMinutes) < Now())
                party.state = ToInt(Attack_Possible);
}

// The boss's stars now count as points.
void CountUpWar(BRGuild& guild, GuildWar& war)
{
    // Set first, so that a war is counted only once.
    war.isOver = true;
    if (war.opponent->UID == -1) // nobody was found, in a world from before
        return;
    // The stars are added to a copy, which leaves the guild's running tally with the bare points.
    // Six points with 2 for stars beat seven with none.
    const auto result = guild.GuildWarsMatch.Clone();
    result->PvpTotalPoint += BMContents::GetGuildWarsPveGetStarPoint(*guild.GuildWarsMatch);
    result->MatchGuildPvpTotalPoint += BMContents::GetGuildWarsPveGetStarPoint(*war.opponent->GuildWarsMatch);

    const auto outcome = result->PvpTotalPoint <=> result->MatchGuildPvpTotalPoint;
    ++(outcome > 0 ? guild.GuildWarWinCount : outcome < 0 ? guild.GuildWarLoseCount : guild.GuildWarDrawCount);
    // These points and the coins below are given whatever the outcome; the coins depend on the
    // size of the war alone.
    guild.GuildWarRewardPoint += result->PvpTotalPoint;
    if (const auto row = FindBy(BMContents::GetGuildWarInfoList(), &GuildWarInfo::UserCount, result->PvpGroupCount))
        guild.Donation += row->guildpoint;

    // The newest war stands first, so cutting the list to its limit drops the oldest.
    war.past.insert(war.past.begin(), result);
    war.past.resize(std::min(war.past.size(), WarsKept));
    // The sharers were noted when the war began, so one who has left the guild since is still owed
    // his rewards. They are stored under his account, to be there when he comes.
    for (const std::int32_t accountID : war.members)
        if (!IsNeighbour(accountID))
            Shared<OwedWarRewards>(accountID)->wars.push_back(result);
}

} // namespace

// An account shares in one war a season at most, even if it changes guilds. The given war is
// searched as well, so adding somebody twice has no effect.
void AddSharer(GuildWar& war, std::int32_t accountID)
{
    const auto shares = [&](const GuildWar& other) {
        return other.season == war.season && std::ranges::count(other.members, accountID) > 0;
    };
    if (!AnyOf(All<GuildWar>(), shares))
        war.members.push_back(accountID);
}

GuildWarsSeasonType WarPhase()
{
    // The clock counts whole seconds, and a phase begins with its first.
    return BMUserInfo::GetGuildWarsSeasonStatus(*SeasonAt(SeasonType::GuildWars, Now()), Now().AddSeconds(0.5));
}

// Rounds an odd season up to the even one after it, 7 to 8. An even season stays as it is, so
// during a war this is the running one.
std::int32_t NextWarSeason()
{
    const std::int32_t season = Season(SeasonType::GuildWars);
    return season + season % 2;
}

// Replaces the tally, so the war before must have been counted up by now. The season written here
// is what later makes WarOf look for an opponent.
void EnterWar(BRGuild& guild)
{
    guild.GuildWarsMatch = Ref<BRGuildWarsMatch>::Of(
        {.GuildUID = guild.UID,
         .Season = NextWarSeason(),
         .vecBuffInfo = guild.GuildWarsMatch ? guild.GuildWarsMatch->vecBuffInfo : std::vector<std::int32_t>()});
}

// Two rows of the table that follow each other, by the guild's uid.
std::vector<std::int32_t> FavouriteWarBuffs(const BRGuildBase& guild)
{
    const auto rows = BMGuild::GetGuildWarsBuffList();
    std::vector<std::int32_t> buffs;
    // Rows wrap around at the end of the table: uid 9 with five rows takes rows 4 and 0. The
    // smaller of the two limits prevents a row from coming twice, and an empty table gives no
    // buffs. Through the absolute value a mirror favours the same buffs as its guild.
    for (std::size_t i = 0; i < std::min(rows.size(), BMGuild::WarBuffsOfGuild); ++i)
        buffs.push_back(rows[(static_cast<std::size_t>(std::abs(guild.UID)) + i) % rows.size()]->BuffID);
    return buffs;
}

void CountReadyMembers(BRGuild& guild)
{
    guild.GuildWarsJoinCount =
        CountOf(Filtered(MembersOf(guild), [](const BRGuildMember& member) { return HasDefence(member.AccountID); }));
}

Ref<GuildWar> WarOf(BRGuild& guild)
{
    const auto war = Shared<GuildWar>(guild.UID);
    const std::int32_t season = Season(SeasonType::GuildWars);
    // An ended war is finished before anything else, since entering the next one overwrites the
    // tally from which it is counted up. Its last battles are fought first, or they would be
    // missing from the result.
    if (!war->isOver && war->season != season) {
        LetNeighboursFight(guild, *war);
        CountUpWar(guild, *war);
    }
    // A reference, so the check further down sees the record that EnterWar may put in its place.
    const auto& match = guild.GuildWarsMatch;
    if (IsLedByNeighbour(guild) && (!match || match->Season != NextWarSeason())) {
        EnterWar(guild);
        guild.GuildWarsMatch->vecBuffInfo = FavouriteWarBuffs(guild);
    }
    CountReadyMembers(guild);
    // The war's own season is compared too, so an opponent is sought once a season and not at
    // every look.
    if (match && match->Season == season && war->season != season)
        FindOpponent(guild, *war);
    if (!war->isOver) {
        LetNeighboursFight(guild, *war);
        EndForgottenAttacks(guild);
        EndForgottenAttacks(*war->opponent);
    }
    return war;
}

// Settles wars of guilds that nobody has looked at since, so that their members are owed their
// rewards. Guilds without a war are passed over.
void CountUpEndedWars()
{
    for (const auto& guild : All<BRGuild>())
        if (const auto war = Find<GuildWar>(guild->UID); war && !war->isOver && war->season != Season(SeasonType::GuildWars))
            WarOf(*guild);
}

Ref<GuildWar> RunningWarOf(BRGuild& guild)
{
    const auto war = WarOf(guild);
    // Checked only after WarOf, which may just have ended the old war or found the opponent for
    // this one.
    Require(WarPhase() == GuildWarsSeasonType::War && !war->isOver && war->opponent,
            BMError::Error_GuildWarsCurrentIsNotWarSeason);
    return war;
}

// The account's own plays and the units noted with them begin anew together, once a season. The
// account must be in a guild, whose uid is read here.
void RenewWarPlays()
{
    const std::int32_t season = Season(SeasonType::GuildWars);
    auto& plays = State().guildWarsPlay;
    if (plays && plays->Season == season)
        return;
    plays = Ref<BRGuildWarsPlay>::Of({.GuildUID = State().GuildInfo->UID,
                                      .Season = season,
                                      .NickName = State().NickName,
                                      .UserRank = BMUserInfo::GetUserRank(),
                                      .UserRepresentProfile = State().ProfileID,
                                      .PvePlayCount = 0});
    State().guildWarsUnit.clear();
}

// The result refers to the slot's own fields, so writing to it changes the slot, which must
// outlive it. A party that isn't one of the two for defence is refused.
DefenceParty PartyOf(BRGuildWarsPvpIndex& slot, PartyType party)
{
    if (party == PartyType::GuildWarsDefense1)
        return {slot.DefenseParty1Attack, slot.DefenseParty1AttackNickName, slot.DefenseParty1AttackProfile,
                slot.DefenseParty1AttackSkinID, slot.DefenseParty1AttackTime};
    Require(party == PartyType::GuildWarsDefense2);
    return {slot.DefenseParty2Attack, slot.DefenseParty2AttackNickName, slot.DefenseParty2AttackProfile,
            slot.DefenseParty2AttackSkinID, slot.DefenseParty2AttackTime};
}

void EndAttack(BRGuildBase& attackers, BRGuildBase& defenders, BRGuildWarsPvpIndex& slot, PartyType type, const Card& attacker,
               bool isWon)
{
    const DefenceParty party = PartyOf(slot, type);
    // A beaten party yields its point only once: if an attack ran out of time and another one has
    // won since, the late report changes nothing.
    if (party.state == ToInt(Attack_Lose))
        return;
    party.state = ToInt(isWon ? Attack_Lose : Attack_Win);
    party.attacker = attacker.NickName;
    party.profile = attacker.RepresentProfile;
    party.skinID = attacker.SkinID;
    party.time = Now();
    if (!isWon)
        return;
    ++attackers.GuildWarsMatch->PvpTotalPoint;
    ++defenders.GuildWarsMatch->MatchGuildPvpTotalPoint;
}

void AddDamage(GuildWar& war, BRGuildBase& attackers, BRGuildBase& defenders, const Card& attacker, std::int64_t damage)
{
    auto& dealt = attackers.GuildWarsMatch->PveTotalDamage;
    // The sum stops at the largest value instead of overflowing. The other side's figure is copied
    // from it rather than added to, so the two can't drift apart.
    dealt = SaturatingAdd(dealt, damage);
    defenders.GuildWarsMatch->MatchGuildPveTotalDamage = dealt;
    // One entry is added for each battle, so an attacker who strikes twice is listed twice, each
    // time with the damage of that battle alone.
    war.damages.push_back(Ref<BRGuildWarsUserPveRank>::Of({.GuildUID = attackers.UID,
                                                           .UserRank = BMUserInfo::GetUserRank(attacker.Exp),
                                                           .AccountID = attacker.AccountID,
                                                           .NickName = attacker.NickName,
                                                           .AccumulateDamage = damage,
                                                           .UserRepresentProfile = attacker.RepresentProfile,
                                                           .UserSkinID = attacker.SkinID}));
}

} // namespace Server
