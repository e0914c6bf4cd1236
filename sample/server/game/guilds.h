#pragma once

#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_member.h"

// The guilds of the world. Each is a stored BRGuild, which is changed in place. Its members include those who have applied.
namespace Server {

struct Card;

using GuildRank = BRGuildMember::EMEMBER_STATE;

// State()'s guild and his place in it, the records that his store holds. They refuse who is in none or has only applied.
Ref<BRGuild> OwnGuild();
Ref<BRGuildMember> OwnMembership();
// Only for a master or sub-master.
Ref<BRGuild> ManagedGuild();

// The guild that an account is in or has applied to; none without one.
Ref<BRGuild> GuildOf(std::int32_t accountID);
Ref<BRGuildMember> MemberOf(const BRGuild& guild, std::int32_t accountID);
bool IsMember(const BRGuildMember& member);
// Without those who have applied.
std::vector<Ref<BRGuildMember>> MembersOf(const BRGuild& guild);

// An account's card: State()'s as it is now, another's as the last commit has left it. None for an unknown id.
Ref<Card> CardOf(std::int32_t accountID);

// A guild as others see it.
Ref<BRGuildBase> PublicRecord(const BRGuild& guild);

// Keeps a new guild, still without members.
Ref<BRGuild> FoundGuild(const BRGuildBase& terms);
// Both change the account's store too. Who goes is left with a record without a guild, which is returned.
Ref<BRGuildMember> AddMember(const Ref<BRGuild>& guild, std::int32_t accountID, GuildRank rank);
Ref<BRGuildMember> RemoveMember(const Ref<BRGuild>& guild, std::int32_t accountID);
// State() leaves the guild that he is in or has applied to. A master's place goes to the next in rank, and the last one to go
// ends the guild.
Ref<BRGuildMember> LeaveGuild();
// New ones each day, also for who is away.
void RenewRaidTickets(BRGuildMember& member);
// To be called after a change of ranks.
void CountMembers(BRGuild& guild);
// A neighbour who is master lets the shop grow with the guild, and spends the treasury on buffs.
void LetNeighbourManage(BRGuild& guild);

// What a donation adds to the guild's treasury.
inline constexpr std::int32_t FundsPerDonation = 100;

// Hands out the day's missions and notes State()'s attendance, unless that is done or he is in no guild.
void BeginGuildDay();

// Renews the members' names, faces, ranks and heroes, and who is there.
void DescribeMembers(BRGuild& guild);

// The members' accounts that are signed in, without State()'s own.
std::vector<std::int32_t> OthersOnline(const BRGuild& guild);
// Tells them what has changed in the guild's own record.
void TellOfGuild(const BRGuild& guild);
// And the caller, if his reply lacks that record.
void TellAllOfGuild(const BRGuild& guild);

} // namespace Server
