/*
 * Handles the start and end of a world raid and the invitations to one. The end can arrive as a
 * reply or as a notice, and both go through WorldRaidGameEndAck, so gains and clears are stored in
 * one way before the result is published.
 */
#include "net/game_server/world_raid.h"
#include "data/player/modes/world_raid_info.h"
#include "net/protocol/game/world_raid.h"
#include "net/protocol/game/world_raid_replies.h"
#include "net/session/replies/handler.h"
#include "net/session/world_raid_invite_info.h"

using namespace GameReplies;

// In a room the party is the match server's, and not one to keep.
CODE_ON(WorldRaidGameStart, OnWorldRaidGameStartAck)
REPLY(WorldRaidGameStart, std::int32_t, Parties parties, Changes changes)
{
    Apply(changes);
    if (State().worldRaidInfo->IsSinglePlay())
        StoreParties(parties);
}

LEAVE_ON_REFUSAL(WorldRaidGameEnd)
REPLY(WorldRaidGameEnd, Changes changes, Rewards, Rewards, List<BRPairInt2> clears)
{
    // What is shown comes from applying the changes; the two unnamed reward lists are not used.
    const Rewards rewards = Gain(changes);
    State().worldRaidClearInfo = clears;
    Publish(OnWorldRaidDungeonEnd, WithMail(rewards, changes));
}

// The host has reported the battle.
MESSAGE(WorldRaidGameEndNot, std::int32_t error, Changes changes, Rewards rewards, Rewards dailyReward, List<BRPairInt2> clears)
{
    // A notice doesn't pass through Answer, so the refusal is checked here. Refused publishes the
    // failure under the end request's ID and is true for any code but 0.
    if (Session().Refused(Requests::Rmi_WorldRaidGameEndReq, error))
        return ShowErrorAndLeave(error);
    WorldRaidGameEndAck(changes, rewards, dailyReward, clears);
}

// Invitations

NO_POPUP_ON_REFUSAL(InviteFriendWorldRaid)
CODE_ON(InviteFriendWorldRaid, OnInviteFriendWorldRaidAck)
REPLY(InviteFriendWorldRaid) {}

// The empty body is enough: CODE_ON publishes the code, 0 or not, and the screen reacts to that.
NO_POPUP_ON_REFUSAL(InviteGuildMemberWorldRaid)
CODE_ON(InviteGuildMemberWorldRaid, OnInviteGuildMemberWorldRaidAck)
REPLY(InviteGuildMemberWorldRaid) {}

MESSAGE(InviteFriendWorldRaidNot, std::int64_t roomIndex, std::string nickName, std::int32_t groupID)
{
    // A stream carries one value, so the three arguments travel as one record.
    Publish(OnInviteFriendWorldRaidNot, Ref<WorldRaidInviteInfo>::Of({roomIndex, nickName, groupID}));
}

MESSAGE(InviteGuildMemberWorldRaidNot, std::int64_t roomIndex, std::string nickName, std::int32_t groupID)
{
    Publish(OnInviteGuildMemberWorldRaidNot, Ref<WorldRaidInviteInfo>::Of({roomIndex, nickName, groupID}));
}
