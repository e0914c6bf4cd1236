// A member's battles in a guild war: two attacks on the other guild's defence teams, and one on the boss.
#include "base/enums/battle/dungeon_clear.h"
#include "data/player/possessions/parties.h"
#include "data/rules/guild/guild_wars.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/battles.h"
#include "sample/server/game/guild_war.h"
#include "sample/server/game/parties.h"
#include "server/calls/game/guild_wars.h"

namespace Server {

namespace {

using enum GuildWarsIndexType;

// An attack on a defence party. It lasts until its end is reported; a player who comes back fights it again.
struct GuildDuel {
    std::int64_t guildUID = -1; // for which he fights
    std::int32_t season = -1;
    std::int32_t defenderID = -1;
    std::int32_t partyType = -1;
    // Starts at 1 and grows by one each time the same duel is resumed; the play state carries it
    // too.
    std::int32_t joins = 0;
    // True at first, so that a player who has never fought has no open duel, and a join finds
    // nothing to give up.
    bool isOver = true;
    std::int32_t winLose = 0;

    FIELDS(guildUID, season, defenderID, partyType, joins, isOver, winLose)

    bool IsOpenFor(const BRGuild& guild, std::int32_t defender, std::int32_t party) const
    {
        // The season is compared as well, so a duel whose end was never reported closes by itself
        // when the next season begins.
        return !isOver && guildUID == guild.UID && season == Season(SeasonType::GuildWars) && defenderID == defender &&
               partyType == party;
    }
};

// Kept from the join to the report. The dungeon depends on the guild's number of members, which
// may change during the fight, so the report must not work it out again.
struct BossFight {
    std::int32_t season = -1;
    std::int32_t dungeonID = -1;

    FIELDS(season, dungeonID)
};

// The war must have an opponent, which callers check first. An account without a slot there is
// refused.
Ref<BRGuildWarsPvpIndex> SlotOf(const GuildWar& war, std::int32_t defenderID)
{
    return Require(FindBy(war.opponent->vecGuildWarsPvpIndex, &BRGuildWarsPvpIndex::AccountID, defenderID));
}

// Takes the attack party as it stands when the duel ends and skips its empty places.
// JoinGuildWarsPvp refuses the heroes listed here, so each can fight in one duel of a season.
void UseHeroes(std::int64_t guildUID)
{
    for (const auto& hero : BMUserInfo::GetPartyUnitInfo(ToInt(PartyType::GuildWarsAttackPvp)))
        if (hero)
            State().guildWarsUnit.push_back(Ref<BRGuildWarsUnit>::Of({guildUID, Season(SeasonType::GuildWars), hero->ID}));
}

// A war that has ended meanwhile is over for this duel too, as it is for who has changed his guild.
void EndDuel(BRGuild& guild, GuildDuel& duel, std::int32_t winLose)
{
    // Set before the checks below, so that a duel whose war no longer counts is closed all the
    // same and doesn't stand in the way of the next one.
    duel.isOver = true;
    duel.winLose = winLose;
    State().brPlayState = Ref<BRPlayState>::Make();
    // This may count up a war that has just ended, so the season and isOver are looked at only
    // afterwards.
    const auto war = WarOf(guild);
    if (duel.guildUID != guild.UID || duel.season != war->season || war->isOver || !war->opponent)
        return;
    AddSharer(*war, AccountID());
    // Must come before the counting, or this attack would be added to the plays of an earlier
    // season.
    RenewWarPlays();
    ++State().guildWarsPlay->PvpPlayCount;
    // A win adds 1 and any other end adds 0, so an attack that is given up costs a play and brings
    // no point.
    State().guildWarsPlay->PvpPoint += winLose == DungeonClear::Won;
    UseHeroes(guild.UID);
    EndAttack(guild, *war->opponent, *SlotOf(*war, duel.defenderID), static_cast<PartyType>(duel.partyType), *OwnCard(),
              winLose == DungeonClear::Won);
    Count(CollectionType::ContentsPlayCount, ToInt(ContentsType::GuildWarsPvp));
    if (winLose == DungeonClear::Won)
        Count(CollectionType::ContentsClearCount, ToInt(ContentsType::GuildWarsPvp));
}

} // namespace

Ref<BRGuildWarsPvpIndex> AsSeenByAttacker(const BRGuild& guild, const BRGuildWarsPvpIndex& slot)
{
    // The mark is set on a copy. In the slot itself the party stays under attack, which keeps
    // other attackers out.
    const auto seen = Ref<BRGuildWarsPvpIndex>::Make(slot);
    const auto duel = Own<GuildDuel>();
    // The duel's own party is passed in, so that comparison always holds: the duel may be on
    // either of the slot's two parties.
    if (duel->IsOpenFor(guild, slot.AccountID, duel->partyType))
        PartyOf(*seen, static_cast<PartyType>(duel->partyType)).state = ToInt(Attack_Possible);
    return seen;
}

HANDLER(JoinGuildWarsPvp, PartySlots changed, std::int32_t defenderID, std::int32_t partyType)
{
    const auto guild = OwnGuild();
    const auto war = RunningWarOf(*guild);
    const auto duel = Own<GuildDuel>();
    const bool isResumed = duel->IsOpenFor(*guild, defenderID, partyType);
    // Joining another party gives up the open duel. This comes before the plays are checked, so
    // the attack given up is already among them: with one play counted and a duel open, the check
    // below sees 2.
    if (!duel->isOver && !isResumed)
        EndDuel(*guild, *duel, DungeonClear::GivenUp);

    RenewWarPlays();
    Require(State().guildWarsPlay->PvpPlayCount < BRGuildWarsPlay::MostPvpPlays, BMError::Error_GuildWarsPvpPlayCountOver);
    const auto slot = SlotOf(*war, defenderID);
    const DefenceParty party = PartyOf(*slot, static_cast<PartyType>(partyType));
    // Who resumes passes both checks: it was his own first join that marked the party as under
    // attack, and somebody else may have beaten it since.
    Require(isResumed || party.state != ToInt(Attack_Proceeding), BMError::Error_GuildWarsPvpProceeding);
    Require(isResumed || party.state != ToInt(Attack_Lose), BMError::Error_GuildWarsPvpCleared);
    // Merged before the heroes are checked, so that the check sees the party as it will fight.
    MergePartyFor(BMContents::GetGuildWarsPvpDungeonID(), ToInt(PartyType::GuildWarsAttackPvp), changed);
    for (const auto& hero : BMUserInfo::GetPartyUnitInfo(ToInt(PartyType::GuildWarsAttackPvp)))
        Require(!hero || !FindBy(State().guildWarsUnit, &BRGuildWarsUnit::UnitID, hero->ID),
                BMError::Error_GuildWarsAlreadyUsedUnit);

    // Only a resumed duel can find the party beaten here. It stays beaten, for otherwise a
    // finished party would be open to attack once more.
    if (party.state != ToInt(Attack_Lose)) {
        party.state = ToInt(Attack_Proceeding);
        party.time = Now();
    }
    *duel = {guild->UID, war->season, defenderID, partyType, isResumed ? duel->joins + 1 : 1, false};
    // Written after the duel, as it takes the new number of joins from there.
    State().brPlayState = Ref<BRPlayState>::Of(
        {ToInt(ContentsType::GuildWarsPvp), partyType, defenderID, LocalBattle, war->season, duel->joins, Now()});

    // Runs as the defender, so that the teams and the awakening stats are his and not the
    // attacker's.
    const auto [teams, stats] = As(defenderID, [&] { return std::pair(TeamsIn({partyType}), State().vecAwakenStat.Values()); });
    Reply(teams.slots, teams.heroes, changed, slot, stats);
}

// An end that is reported again is answered, but not counted.
HANDLER(PlayGuildWarsPvpReward, std::int32_t defenderID, std::int32_t winLose)
{
    const auto guild = OwnGuild();
    const auto duel = Own<GuildDuel>();
    // A record that was never used has -1 as its defender, so a request with -1 would match it
    // without this second condition.
    Require(duel->defenderID == defenderID && defenderID != -1);
    if (!duel->isOver)
        EndDuel(*guild, *duel, winLose);
    RenewWarPlays();
    // The result comes from the record, so a second report gets the first one's result, whatever
    // it claims itself.
    Reply(duel->winLose, State().guildWarsPlay, State().guildWarsUnit);
}

HANDLER(JoinGuildWarsPve, PartySlots changed)
{
    const auto guild = OwnGuild();
    const auto war = RunningWarOf(*guild);
    // Without this, a boss fight of an earlier season would still count against the limit.
    RenewWarPlays();
    Require(State().guildWarsPlay->PvePlayCount < BRGuildWarsPlay::MostPvePlays, BMError::Error_GuildwarsPvePlayed);
    const std::int32_t dungeonID = BMContents::GetGuildWarsPveDungeonID(guild->GetGuildWarsMemberCount());
    MergePartyFor(dungeonID, ToInt(PartyType::GuildWarsAttackPve), changed);
    BeginBattle(dungeonID);
    *Own<BossFight>() = {war->season, dungeonID};
    Reply(changed);
}

// After the war has ended, the damage no longer counts.
HANDLER(PlayGuildWarsPveReward, std::int64_t damage)
{
    const auto guild = OwnGuild();
    const auto war = WarOf(*guild);
    const auto fight = Own<BossFight>();
    Require(damage >= 0);
    // Asked outside the condition below, so that the battle is ended even when its damage doesn't
    // count.
    const bool isFirstReport = EndsBattle(fight->dungeonID);
    RenewWarPlays();
    // A fight that began in one war and is reported in a later one fails on the season, so its
    // damage can't slip into the wrong war.
    if (isFirstReport && fight->season == war->season && !war->isOver && war->opponent) {
        AddSharer(*war, AccountID());
        State().guildWarsPlay->PvePlayCount = 1;
        State().guildWarsPlay->PveDamage = damage;
        AddDamage(*war, *guild, *war->opponent, *OwnCard(), damage);
        Count(CollectionType::ContentsPlayCount, ToInt(ContentsType::GuildWarsPve));
    }
    Reply(State().guildWarsPlay, State().guildWarsUnit);
}

// A duel can't be fought again once its war is over, or when the player fights for another guild.
WHEN(TimePasses)
{
    auto& state = State().brPlayState;
    // Play states of other modes are left alone. The state's own defender and party are compared,
    // so one that doesn't match the open duel is dropped too.
    if (state && state->iModeID == ToInt(ContentsType::GuildWarsPvp) &&
        !Own<GuildDuel>()->IsOpenFor(*State().GuildInfo, state->iMatchAccountID, state->iPartyType))
        state = Ref<BRPlayState>::Make();
}

} // namespace Server
