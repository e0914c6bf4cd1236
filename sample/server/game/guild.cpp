// The guilds that the neighbours have made, and a look at one's own.
#include "sample/server/game/guilds.h"

#include "content/rows/guild_rows.h"
#include "data/rules/guild/guild.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/guild_war.h"
#include "server/calls/game/guild.h"

namespace Server {

namespace {

using enum GuildRank;

// Every fourth neighbour is in no guild. Of the others, the strongest lead.
constexpr std::int32_t NeighboursGuilds = 3;
constexpr std::int32_t DaysSinceFounding = 60; // time for some guild wars
constexpr std::int32_t FirstMaster = 26, FirstSubMaster = 22;
constexpr std::array Applicants{3, 7};

struct NeighboursComment {
    std::int32_t neighbour = 0; // his place among them
    std::string comment;

    FIELDS(neighbour, comment)
};

// In the order of the table "guilds".
struct NeighboursGuildList {
    std::vector<std::int64_t> uids;

    FIELDS(uids)
};

// Made when it is first asked for, and none once it was dissolved.
Ref<BRGuild> NeighboursGuild(std::int32_t index)
{
    auto& uids = Shared<NeighboursGuildList>()->uids;
    while (CountOf(uids) <= index) {
        const auto guild = FoundGuild(*ServerTable<BRGuildBase>("guilds").at(uids.size()));
        guild->tmCreateTime = Now().AddDays(-DaysSinceFounding);
        uids.push_back(guild->UID);
    }
    return Find<BRGuild>(uids.at(static_cast<std::size_t>(index)));
}

} // namespace

HANDLER(GetGuildInfo)
{
    const auto guild = OwnGuild();
    BeginGuildDay();    // for who has just joined
    CountUpEndedWars(); // only this reply tells of the guild's victories
    DescribeMembers(*guild);
    Reply(guild, OwnMembership(), Changes());
}

WHEN(MadeNeighbour)
{
    const std::int32_t index = NeighbourIndex();
    if (index % (NeighboursGuilds + 1) == NeighboursGuilds)
        return;
    const auto rank = index >= FirstMaster ? GUILD_MASTER : index >= FirstSubMaster ? GUILD_SUBMASTER : GUILD_MEMBER;
    const auto member = AddMember(NeighboursGuild(index % (NeighboursGuilds + 1)), AccountID(), rank);
    const std::int32_t donations = 15 + index * 37 % 60; // some give more than others
    member->Contribution = donations * BMGuild::guildCommonInfo().DonationReward;
    if (const auto row = FindBy(ServerTable<NeighboursComment>("guild_comments"), &NeighboursComment::neighbour, index))
        member->Comment = row->comment;
}

// The first veteran leads the neighbours' first guild, and finds others who want to join it. Later ones are its members, unless
// it was dissolved.
WHEN(MadeVeteran)
{
    const auto guild = NeighboursGuild(0);
    if (!guild || guild->MemberCount >= BMGuild::GetGuildMemberCount(guild->Contribution))
        return;
    const auto master = guild->GetGuildMaster();
    const bool takesOver = IsNeighbour(master->AccountID);
    AddMember(guild, AccountID(), takesOver ? GUILD_MASTER : GUILD_MEMBER);
    if (!takesOver)
        return;
    master->MemberState = ToInt(GUILD_SUBMASTER);
    for (const std::int32_t index : Applicants)
        if (const std::int32_t id = NeighbourIDs().at(static_cast<std::size_t>(index)); !GuildOf(id))
            AddMember(guild, id, GUILD_WAIT_MEMBER);
}

} // namespace Server
