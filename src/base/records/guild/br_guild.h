#pragma once

#include "base/records/guild/br_guild_base.h"
#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRGuildMember;
struct BRPairInt2;

// A guild with its members.
struct BRGuild : BRGuildBase {
    std::vector<Ref<BRGuildMember>> vecMember;

    FIELDS_OF(BRGuildBase, vecMember)

    // Takes over what changes in a guild's daily life: not its uid, members, war tally or matched guilds.
    void Update(const BRGuildBase& newer);

    // These change what is there, and add nothing.
    void UpdateGuildMember(const Ref<BRGuildMember>& member);
    void UpdateGuildMemberState(const std::vector<Ref<BRPairInt2>>& accountsAndStates);
    void UpdateRaid(const Ref<BRGuildRaid>& raid);
    void RemoveGuildMember(const BRGuildMember& member);

    Ref<BRGuildMember> GetGuildMaster() const;
    std::vector<Ref<BRGuildMember>> GetOnlineMemberList() const;

    void UpdateGuildWarsMatch(const Ref<BRGuildWarsMatch>& match) { GuildWarsMatch = match; }
    // The defence slots of the match; 0 without one.
    std::int32_t GetGuildWarsMemberCount() const;
    // Whether that uid is of this guild's mirror, which the computer runs.
    bool IsGuildWarsAI(std::int64_t uid) const;

    // Replaces the defence slot of the same index, and goes last.
    void AddMatchUserPvpIndexInfo(Ref<BRGuildWarsPvpIndex> slot);
    // In a war against the mirror, a copy that shows its first party as beaten by its own player.
    // Defined with the player's guild battles.
    Ref<BRGuildWarsPvpIndex> GetPvpIndexInfo(std::int32_t index) const;
};
