/*
 * Takes in the state of the guild's raid and passes it to the raid's screens and its battle. Raids
 * are stored through AddGuildRaid or, during and after a battle, in the guild through UpdateRaid.
 * Requests that open a screen fill a popup record for ShowAnswer, while actions and the battle
 * publish on streams.
 */
#include "net/game_server/guild_raid.h"
#include "base/records/arenas/br_ranking_info.h"
#include "data/player/battles/guild_battles.h"
#include "data/player/social/guild.h"
#include "framework/popup_args/guild_raid.h"
#include "net/game_server/dungeons.h"
#include "net/protocol/game/guild_raid.h"
#include "net/protocol/game/guild_raid_replies.h"
#include "net/session/replies/guild_records.h"

using namespace GameReplies;

namespace {

constexpr std::int32_t RaidOpenedText = 11609;
constexpr std::int32_t RaidReopenedText = 11610;
constexpr std::int32_t NoSeason = -1;

} // namespace

// The gains are the rewards of a season that has ended, if the ranking names one.
CODE_ON(CheckGuildRaidInfo, OnCheckGuildRaidInfoAck)
REPLY(CheckGuildRaidInfo, Ref<BRRankingInfo> ranking, List<BRGuildRaid> raids, Changes changes)
{
    BMUserInfo::AddGuildRaid(raids);
    const Rewards rewards = Gain(changes);
    // The gains are taken in any case, and only their display depends on the season: a ranking of
    // season 3 shows them, one of season -1 doesn't.
    if (ranking->Season != NoSeason)
        ShowRewards(rewards, changes);
}

REPLY(OpenGuildRaid, GuildBase guild, Member member)
{
    Guild().Update(*guild);
    // Opening a raid changes a member's record too. UpdateMember renews it in the guild's list
    // and, if it is the player's, as their own.
    UpdateMember(member);
    Publish(OnOpenGuildRaidAck, 0);
    Toast(RaidOpenedText);
}

REPLY(ReopenGuildRaid, GuildBase guild, Member member)
{
    Guild().Update(*guild);
    UpdateMember(member);
    Toast(RaidReopenedText);
    Publish(OnReopenGuildRaidAck, 0);
}

REPLY(GetGuildRaidInfo, Ref<BRGuildRaid> raid, List<BRGuildRaidPlay> plays, std::int64_t lastDamage)
{
    const auto stage = Ref<PBGuildRaidStageInfo>::Make();
    stage->guildDungeonInfo = raid;
    stage->listRaidPlay = plays;
    stage->lastDamage = lastDamage;
    ShowAnswer(stage);
}

MESSAGE(GetGuileRaidRankAck, List<BRGuildRaidRank> guilds, List<BRGuildRaidRank> guildsBefore, List<BRGuildRaidUserRank> members,
        List<BRGuildRaidUserRank> membersBefore)
{
    // The lists come as now and before for the guilds, then the same for the members. Both lists
    // of a pair have the same type, so swapping them would still compile.
    const auto ranks = Ref<PBGuildRaidRank>::Make();
    ranks->currentRankGuild = guilds;
    ranks->preRankGuild = guildsBefore;
    ranks->userRank = members;
    ranks->previousSeasonUserRank = membersBefore;
    ShowAnswer(ranks);
}

REPLY(GetGuildRaidReward, Changes changes)
{
    GainAndShow(changes);
    Publish(OnGetGuildRaidRewardAck, 0);
}

// The battle

CODE_ON(GuildRaidStart, OnDungeonStart)
REPLY(GuildRaidStart, Parties parties, Ref<BRGuildRaid> raid)
{
    // The start brings the raid's current state, which is stored before the battle.
    BMUserInfo::AddGuildRaid(raid);
    StoreParties(parties);
}

REPLY(GetGuildRaidSyncInfo, Ref<BRGuildRaid> raid)
{
    Guild().UpdateRaid(raid);
    Publish(OnGuildRaidSyncInfoAck, raid);
}

// The battle hears of its end after a refusal too.
MESSAGE(GuildRaidEndAck, std::int32_t error, Ref<BRGuildRaid> raid, List<BRGuildRaidPlay>, Changes changes, Member own)
{
    // This stays empty after a refusal, so that both streams below can still be given a list.
    Rewards rewards;
    if (Session().Refused(Requests::Rmi_GuildRaidEndReq, error)) {
        ShowServerError(error);
    } else {
        // The raid, the gains and the player's record are taken only from an accepted end.
        Guild().UpdateRaid(raid);
        rewards = Gain(changes);
        BMUserInfo::SetGuildMemberInfo(own);
    }
    // WithMail runs in both cases. After a refusal it starts from an empty list, so no gains are
    // shown that weren't taken.
    rewards = WithMail(rewards, changes);
    Publish(OnDungeonEnd, rewards);
    Publish(OnGuildRaidEndAck, rewards);
}
