#pragma once

#include "base/enums/modes/guild_wars_season_type.h"
#include "base/enums/modes/party_type.h"
#include "sample/server/core/accounts.h"
#include "sample/server/game/guilds.h"

struct BRGuildWarsMatch;
struct BRGuildWarsPvpIndex;
struct BRGuildWarsUserPveRank;

// The course of a guild's wars. In odd seasons guilds apply, in even ones they fight.
namespace Server {

inline constexpr std::array WarDefenceParties{PartyType::GuildWarsDefense1, PartyType::GuildWarsDefense2};

// What is kept of a guild's wars, by its uid. The guild's own record has its defence slots and its tally.
struct GuildWar {
    std::int32_t season = -1;          // of the last war for which an opponent was sought
    bool isOver = true;                // also when nobody was found
    Ref<BRGuildBase> opponent;         // as it went to war, with its slots and its tally; none when nobody was found
    std::vector<std::int32_t> members; // who share in the rewards
    std::vector<Ref<BRGuildWarsUserPveRank>> damages; // of both guilds
    DateTime foughtUntil;                             // up to here the neighbours have had their battles
    std::vector<Ref<BRGuildWarsMatch>> past;          // the latest first

    FIELDS(season, isOver, opponent, members, damages, foughtUntil, past)
};

GuildWarsSeasonType WarPhase();
// The war that runs, or else the next.
std::int32_t NextWarSeason();

// Brings a guild's war up to date: counts up one that has ended, finds the opponent, and lets the neighbours fight.
Ref<GuildWar> WarOf(BRGuild& guild);
// The same, but refuses outside of the war's days, and a guild without an opponent.
Ref<GuildWar> RunningWarOf(BRGuild& guild);

// For all guilds whose war has ended since someone last looked.
void CountUpEndedWars();

// Enters a guild for the next war, or for the one that runs.
void EnterWar(BRGuild& guild);
// What the neighbours' guilds choose.
std::vector<std::int32_t> FavouriteWarBuffs(const BRGuildBase& guild);
// Members with both defence teams. Only they can be attacked.
void CountReadyMembers(BRGuild& guild);

// State()'s battles and used heroes, which begin anew with each season.
void RenewWarPlays();

// The state of one of a slot's two defence parties, and who attacked it last.
struct DefenceParty {
    std::int32_t& state; // a GuildWarsIndexType
    std::string& attacker;
    std::int32_t& profile;
    std::int32_t& skinID;
    DateTime& time;
};
DefenceParty PartyOf(BRGuildWarsPvpIndex& slot, PartyType party);
// A copy in which the party that State() is attacking himself is open: after a broken link he begins there anew.
Ref<BRGuildWarsPvpIndex> AsSeenByAttacker(const BRGuild& guild, const BRGuildWarsPvpIndex& slot);

// An attack that has been won or lost. A party that someone else has beaten meanwhile brings no second point.
void EndAttack(BRGuildBase& attackers, BRGuildBase& defenders, BRGuildWarsPvpIndex& slot, PartyType party, const Card& attacker,
               bool isWon);
void AddDamage(GuildWar& war, BRGuildBase& attackers, BRGuildBase& defenders, const Card& attacker, std::int64_t damage);

// He will be rewarded, unless he shares in another guild's rewards for that season.
void AddSharer(GuildWar& war, std::int32_t accountID);

// The wars whose rewards a member has not been given yet.
struct OwedWarRewards {
    std::vector<Ref<BRGuildWarsMatch>> wars;

    FIELDS(wars)
};

} // namespace Server
