#pragma once

#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_member.h"
#include "data/player/social/guild.h"
#include "net/session/replies/handler.h"

// What the handlers of the guild, its raid and its wars share.
namespace GameReplies {

using GuildBase = Ref<BRGuildBase>;
using Member = Ref<BRGuildMember>;

// Without a guild, the empty record that stands in for it.
inline BRGuild& Guild()
{
    return *State().GuildInfo;
}

inline void KeepIfOwn(const Member& member)
{
    if (member->AccountID == State().AccountID)
        BMUserInfo::SetGuildMemberInfo(member);
}

// In the guild's list, and as the player's own record if it is theirs.
inline void UpdateMember(const Member& member)
{
    Guild().UpdateGuildMember(member);
    KeepIfOwn(member);
}

// Whoever was let in while he was elsewhere or away learns of his guild: his chat, his profile and his missions tell of it.
void AskForUnknownGuild();
// After a login, which tells of the player alone: a buff that his guild has started meanwhile fights along in his battles.
void AskForGuild();

} // namespace GameReplies
