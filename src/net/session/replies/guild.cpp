/*
 * Keeps the player's guild, their own membership and the lists of found and inviting guilds in
 * step with the server. A reply with a full guild replaces the record through SetGuildInfo, while
 * one with a GuildBase updates the present record in part. The player's own member record is held
 * beside the guild's list, and handlers have to keep the two alike. Handlers that take an error
 * code decide for themselves what a refusal means.
 */
#include "data/player/social/guild.h"
#include "engine/core/managed.h"
#include "net/game_server/guild.h"
#include "net/game_server/guild_hall.h"
#include "net/game_server/guild_members.h"
#include "net/protocol/game/guild.h"
#include "net/protocol/game/guild_hall.h"
#include "net/protocol/game/guild_hall_replies.h"
#include "net/protocol/game/guild_members.h"
#include "net/protocol/game/guild_members_replies.h"
#include "net/protocol/game/guild_replies.h"
#include "net/session/replies/guild_records.h"
#include "net/session/request_guard.h"

using namespace GameReplies;

namespace {

constexpr std::int32_t NoGuildFound = -272;

constexpr std::int32_t InvitationSentText = 2288;
constexpr std::int32_t BuffBoughtText = 9714;
constexpr std::int32_t MemberStateChangedText = 9722;
constexpr std::int32_t DonatedText = 9729;
constexpr std::int32_t ShopLevelUpText = 18379;
constexpr std::int32_t ResourceRequestedText = 19063;

// Both ways of asking for the guild send through this one guard.
Managed<RequestGuard> guildQuery;

} // namespace

void GameReplies::AskForGuild()
{
    if (BMUserInfo::IsInGuild())
        guildQuery->Send([] { GetGuildInfoReq(); });
}

void GameReplies::AskForUnknownGuild()
{
    // A UID of -1 belongs to the empty record that stands in for an unknown guild. Once the guild
    // is known, this sends nothing.
    if (Guild().UID == -1)
        AskForGuild();
}

REPLY(GetGuildInfo, Ref<BRGuild> guild, Member own, Changes changes)
{
    // This must come first. Guild() looks up the current record at each call, so the member would
    // otherwise be put into the list of the former guild.
    BMUserInfo::SetGuildInfo(guild);
    BMUserInfo::SetGuildMemberInfo(own);
    Guild().UpdateGuildMember(own); // one record: what the player changes of himself shows among the members too
    Apply(changes);
    Publish(OnGetGuildInfoAck, 0);
}

REFUSAL(GetGuildInfo)
{
    ShowServerError(error);
    // A failure has its own stream, so subscribers of OnGetGuildInfoAck hear only of a guild that
    // has arrived.
    Publish(OnGetGuildInfoAckError, 0);
}

// Finding a guild, joining and leaving it

REPLY(CreateGuild, Ref<BRGuild> guild, Changes changes)
{
    Apply(changes);
    BMUserInfo::SetGuildInfo(guild);
}

REPLY(RecomGuild, std::vector<GuildBase> guilds)
{
    BMUserInfo::AddFindGuild(guilds);
    Publish(OnRecomGuildAck, 0);
}

MESSAGE(FindGuildInfoAck, std::int32_t error, std::vector<GuildBase> guilds)
{
    // NoGuildFound is tested first and so never counts as a refusal: with -272 the list is stored
    // as it came and the stream gets 0. For another refused code the error is shown and the former
    // findings stay.
    if (error != NoGuildFound && Session().Refused(Requests::Rmi_FindGuildInfoReq, error))
        return ShowServerError(error);
    BMUserInfo::AddFindGuild(guilds);
    Publish(OnFindGuildInfoAck, 0);
}

REPLY(JoinGuild, Member own, Changes changes)
{
    // The reply brings only the player's member record and the changes, no guild. DirectJoinGuild
    // brings the guild itself.
    BMUserInfo::SetGuildMemberInfo(own);
    Apply(changes);
    Publish(OnJoinGuildAck, own);
}

// The player has taken back their application.
REPLY(RejectJoinGuildMember, Member own)
{
    BMUserInfo::SetGuildMemberInfo(own);
    Publish(OnRejectJoinGuildMemberAck, own);
}

REPLY(DirectJoinGuild, Ref<BRGuild> guild, Changes changes)
{
    BMUserInfo::SetGuildInfo(guild);
    Apply(changes);
    Publish(OnDirectJoinGuildAck, guild);
}

REPLY(WithdrawGuild, Member own)
{
    BMUserInfo::SetGuildMemberInfo(own);
}

// Invitations. Their list is redrawn whatever the server says, and without a message.

REPLY(InviteGuildMember)
{
    Toast(InvitationSentText);
    Publish(OnInviteGuildMemberAck, 0);
}

// That there are none may be told by a code.
MESSAGE(GetInviteGuildInfoAck, std::int32_t error, std::vector<GuildBase> guilds)
{
    Session().Refused(Requests::Rmi_GetInviteGuildInfoReq, error);
    BMUserInfo::AddInviteGuild(guilds);
    Publish(OnGetInviteGuildInfoAck, 0);
}

MESSAGE(RejectGuildInviteAck, std::int32_t error, std::int64_t guildUID)
{
    Session().Refused(Requests::Rmi_RejectGuildInviteReq, error);
    BMUserInfo::RemoveInviteGuild({guildUID});
    // A rejection changes nothing but the list of invitations, so it uses that list's stream. The
    // invitation is removed even if the server refuses.
    Publish(OnGetInviteGuildInfoAck, 0);
}

REPLY(DirectJoinInviteGuild, Ref<BRGuild> guild)
{
    BMUserInfo::SetGuildInfo(guild);
    Publish(OnDirectJoinInviteGuildAck, guild);
}

// Members

MESSAGE(GuildMemberInfoUpdateNot, Member member)
{
    // If the message is about the player, their own record is stored before AskForUnknownGuild
    // checks for a guild.
    UpdateMember(member);
    AskForUnknownGuild();
}

MESSAGE(GuildMemberInfoDelNot, Member member)
{
    // UpdateMember would put the member back into the guild's list, so only the player's own
    // record is renewed here before the entry is removed.
    KeepIfOwn(member);
    Guild().RemoveGuildMember(*member);
}

REPLY(ChooseJoinGuildMember, Member applicant)
{
    Guild().UpdateGuildMember(applicant);
    Publish(OnChooseJoinGuildMemberAck, applicant);
}

REPLY(ChangeGuildMemberState, GuildBase guild, std::vector<Member> members)
{
    Guild().Update(*guild);
    // The player may be among the members, and UpdateMember then renews their own record as well.
    for (const Member& member : members)
        UpdateMember(member);
    Toast(MemberStateChangedText);
    Publish(OnChangeGuildMemberStateAck, 0);
}

REPLY(ChangeGuildMemberComment, std::string comment)
{
    // GetGuildInfo puts this same record into the guild's list, so the new comment shows there
    // without a further update.
    State().GuildMember->Comment = comment;
    Publish(OnChangeGuildMemberCommentAck, 0);
}

// The guild's daily life

MESSAGE(GuildInfoUpdateNot, GuildBase guild)
{
    Guild().Update(*guild);
    Publish(OnGuildInfoUpdateNot, 0);
}

REPLY(ChangeGuildInfo, GuildBase guild)
{
    Guild().Update(*guild);
    Publish(OnChangeGuildInfoAck, 0);
}

REPLY(ChangeGuildComment, std::string comment)
{
    Guild().Comment = comment;
    Publish(OnChangeGuildCommentAck, 0);
}

REPLY(GuildDonation, GuildBase guild, Member own, Changes changes)
{
    Apply(changes);
    Guild().Update(*guild);
    // The member is known to be the player, so the list and the own record are both set without
    // UpdateMember's comparison of account ids. Leaving out either would let the two differ.
    Guild().UpdateGuildMember(own);
    BMUserInfo::SetGuildMemberInfo(own);
    Publish(OnGuildDonationAck, 0);
    Toast(DonatedText);
}

REPLY(BuyGuildBuff, GuildBase guild)
{
    Toast(BuffBoughtText);
    // The handler of ChangeGuildInfo does the rest: it updates the guild and publishes
    // OnChangeGuildInfoAck. Buying a buff has no stream of its own.
    ChangeGuildInfoAck(guild);
}

REPLY(GuildBuffLevelup, GuildBase guild)
{
    // This runs through BuyGuildBuffAck into ChangeGuildInfoAck, so a raised buff gives the same
    // toast and the same publish as a bought one.
    BuyGuildBuffAck(guild);
}

// Its shop

REPLY(GetGuildShopInfo, List<BRGuildShopGoods> bought, List<BRGuildShopGoodsScript> offered)
{
    State().GuildShopGoodsInfo = bought;
    State().guildShopGoodsScriptList = offered;
    Publish(OnGetGuildShopInfoAck);
}

REPLY(LevelUpGuildShop, GuildBase guild, List<BRGuildShopGoods> bought, List<BRGuildShopGoodsScript> offered)
{
    // The guild's record and both lists of goods are renewed together before the publish, so the
    // shop is never drawn with the new level and the old goods.
    Guild().Update(*guild);
    State().GuildShopGoodsInfo = bought;
    State().guildShopGoodsScriptList = offered;
    Publish(OnLevelUpGuildShopAck);
    Toast(ShopLevelUpText);
}

REPLY(BuyGuildShopGoods, Ref<BRGuildShopGoods> bought, Changes changes)
{
    // The purchase is stored before anything is shown, and the stream comes last, when the shop
    // can be redrawn from the new record.
    BMUserInfo::SetGuildShopBuyInfo(bought);
    const Rewards rewards = Gain(changes);
    AnnounceGoods(changes);
    ShowPurchase(rewards, changes);
    Publish(OnBuyGuildShopGoodsAck);
}

// The board on which members ask each other for resources

REPLY(GetGuildResourceRequestList, List<BRGuildResourceRequestInfo> requests, List<BRGuildResourceSupportInfo> supports)
{
    // Only the supports are stored. The requests go to the stream alone, so whoever needs them
    // later has to keep them.
    BMUserInfo::SetGuildSupportInfo(supports);
    Publish(OnGetGuildResourceRequestListAck, {requests, supports});
}

REPLY(RequestGuildResource, Ref<BRGuildResourceRequestInfo> request)
{
    Toast(ResourceRequestedText);
    Publish(OnRequestGuildResourceAck, request);
}

REPLY(SupportGuildResource, Ref<BRGuildResourceRequestInfo> request, Ref<BRGuildResourceSupportInfo> support, Changes changes)
{
    BMUserInfo::AddGuildSupportInfo(support);
    GainAndShow(changes);
    // Subscribers get the request that was supported, since that is the entry to redraw, and not
    // the support.
    Publish(OnSupportGuildResourceAck, request);
}
