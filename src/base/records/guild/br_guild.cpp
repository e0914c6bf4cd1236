/*
 * Keeps a stored guild in step with newer records and answers questions about its members and its
 * war. Members are matched by AccountID and raids by DungeonID, and an update without a match
 * changes nothing.
 */
#include "base/records/guild/br_guild.h"

#include "base/record_lists.h"
#include "base/records/br_pair_int2.h"
#include "base/records/guild/br_guild_member.h"
#include "base/records/guild/br_guild_raid.h"
#include "base/records/guild/br_guild_wars_match.h"
#include "base/records/guild/br_guild_wars_pvp_index.h"
#include "engine/core/numbers.h"

void BRGuild::Update(const BRGuildBase& newer)
{
    // The copy gets this guild's own values put back before the base part is assigned in one go;
    // assigning newer directly would lose them. The member list lies outside the base part and is
    // not touched.
    BRGuildBase updated = newer;
    updated.UID = UID;
    updated.GuildWarWinCount = GuildWarWinCount;
    updated.GuildWarLoseCount = GuildWarLoseCount;
    updated.GuildWarDrawCount = GuildWarDrawCount;
    updated.vecGuildWarsMatchGuild = vecGuildWarsMatchGuild;
    BRGuildBase::operator=(std::move(updated));
}

void BRGuild::UpdateGuildMember(const Ref<BRGuildMember>& member)
{
    // The loop does not stop at a match, so each entry with this account is replaced.
    for (auto& stored : vecMember)
        if (stored->AccountID == member->AccountID)
            stored = member;
}

void BRGuild::UpdateGuildMemberState(const std::vector<Ref<BRPairInt2>>& accountsAndStates)
{
    for (const auto& pair : accountsAndStates)
        if (const auto member = FindBy(vecMember, &BRGuildMember::AccountID, pair->first))
            member->ConnectState = pair->second;
}

void BRGuild::UpdateRaid(const Ref<BRGuildRaid>& raid)
{
    // The place is the end of the list when no raid has this dungeon, and must not be written to
    // then.
    const auto stored = PlaceOf(vecRaid, &BRGuildRaid::DungeonID, raid->DungeonID);
    if (stored != vecRaid.end())
        *stored = raid;
}

void BRGuild::RemoveGuildMember(const BRGuildMember& member)
{
    std::erase_if(vecMember, [account = member.AccountID](const auto& stored) { return stored->AccountID == account; });
}

Ref<BRGuildMember> BRGuild::GetGuildMaster() const
{
    return FindBy(vecMember, &BRGuildMember::IsGuildMaster, true);
}

std::vector<Ref<BRGuildMember>> BRGuild::GetOnlineMemberList() const
{
    // A ConnectState of 0 counts as online.
    return Filtered(vecMember, [](const BRGuildMember& member) { return member.ConnectState == 0; });
}

std::int32_t BRGuild::GetGuildWarsMemberCount() const
{
    return GuildWarsMatch ? GuildWarsMatch->PvpGroupCount : 0;
}

bool BRGuild::IsGuildWarsAI(std::int64_t uid) const
{
    // The mirror has the guild's uid with its sign turned: for UID 57, -57 gives 0 and matches. A
    // guild still at -1 would match uid 1.
    return SaturatingAdd(UID, uid) == 0;
}

void BRGuild::AddMatchUserPvpIndexInfo(Ref<BRGuildWarsPvpIndex> slot)
{
    ReplaceAsLast(vecGuildWarsPvpIndex, std::move(slot), &BRGuildWarsPvpIndex::Index);
}
