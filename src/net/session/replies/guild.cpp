#include "data/player/social/guild.h"
#include "net/session/replies/guild_records.h"

using namespace GameReplies;

namespace {

constexpr std::int32_t NoGuildFound = -272;

constexpr std::int32_t InvitationSentText = 2288;
constexpr std::int32_t BuffBoughtText = 9714;
constexpr std::int32_t MemberStateChangedText = 9722;
constexpr std::int32_t DonatedText = 9729;
constexpr std::int32_t ShopLevelUpText = 18379;
constexpr std::int32_t ResourceRequestedText = 19063;

} // namespace

REPLY(GetGuildInfo, Ref<BRGuild> guild, Member own, Changes changes)
{
    BMUserInfo::SetGuildInfo(guild);
    BMUserInfo::SetGuildMemberInfo(own);
    Guild().UpdateGuildMember(own); // one record: what the player changes of himself shows among the members too
    Apply(changes);
    Publish(Session().OnGetGuildInfoAck, 0);
}

REFUSAL(GetGuildInfo)
{
    ShowServerError(error);
    Publish(Session().OnGetGuildInfoAckError, 0);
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
    Publish(Session().OnRecomGuildAck, 0);
}

MESSAGE(FindGuildInfoAck, std::int32_t error, std::vector<GuildBase> guilds)
{
    if (error != NoGuildFound && Session().Refused(Requests::Rmi_FindGuildInfoReq, error))
        return ShowServerError(error);
    BMUserInfo::AddFindGuild(guilds);
    Publish(Session().OnFindGuildInfoAck, 0);
}

REPLY(JoinGuild, Member own, Changes changes)
{
    BMUserInfo::SetGuildMemberInfo(own);
    Apply(changes);
    Publish(Session().OnJoinGuildAck, own);
}

// The player has taken back their application.
REPLY(RejectJoinGuildMember, Member own)
{
    BMUserInfo::SetGuildMemberInfo(own);
    Publish(Session().OnRejectJoinGuildMemberAck, own);
}

REPLY(DirectJoinGuild, Ref<BRGuild> guild, Changes changes)
{
    BMUserInfo::SetGuildInfo(guild);
    Apply(changes);
    Publish(Session().OnDirectJoinGuildAck, guild);
}

REPLY(WithdrawGuild, Member own)
{
    BMUserInfo::SetGuildMemberInfo(own);
}

// Invitations. Their list is redrawn whatever the server says, and without a message.

REPLY(InviteGuildMember)
{
    Toast(InvitationSentText);
    Publish(Session().OnInviteGuildMemberAck, 0);
}

REPLY(GetInviteGuildInfo, std::vector<GuildBase> guilds)
{
    BMUserInfo::AddInviteGuild(guilds);
    Publish(Session().OnGetInviteGuildInfoAck, 0);
}

REFUSAL(GetInviteGuildInfo)
{
    Publish(Session().OnGetInviteGuildInfoAck, 0);
}

MESSAGE(RejectGuildInviteAck, std::int32_t error, std::int64_t guildUID)
{
    Session().Refused(Requests::Rmi_RejectGuildInviteReq, error);
    BMUserInfo::RemoveInviteGuild({guildUID});
    Publish(Session().OnGetInviteGuildInfoAck, 0);
}

REPLY(DirectJoinInviteGuild, Ref<BRGuild> guild)
{
    BMUserInfo::SetGuildInfo(guild);
    Publish(Session().OnDirectJoinInviteGuildAck, guild);
}

// Members

MESSAGE(GuildMemberInfoUpdateNot, Member member)
{
    UpdateMember(member);
}

MESSAGE(GuildMemberInfoDelNot, Member member)
{
    KeepIfOwn(member);
    Guild().RemoveGuildMember(*member);
}

REPLY(ChooseJoinGuildMember, Member applicant)
{
    Guild().UpdateGuildMember(applicant);
    Publish(Session().OnChooseJoinGuildMemberAck, applicant);
}

REPLY(ChangeGuildMemberState, GuildBase guild, std::vector<Member> members)
{
    Guild().Update(*guild);
    for (const Member& member : members)
        UpdateMember(member);
    Toast(MemberStateChangedText);
    Publish(Session().OnChangeGuildMemberStateAck, 0);
}

REPLY(ChangeGuildMemberComment, std::string comment)
{
    State().GuildMember->Comment = comment;
    Publish(Session().OnChangeGuildMemberCommentAck, 0);
}

// The guild's daily life

MESSAGE(GuildInfoUpdateNot, GuildBase guild)
{
    Guild().Update(*guild);
    Publish(Session().OnGuildInfoUpdateNot, 0);
}

REPLY(ChangeGuildInfo, GuildBase guild)
{
    Guild().Update(*guild);
    Publish(Session().OnChangeGuildInfoAck, 0);
}

REPLY(ChangeGuildComment, std::string comment)
{
    Guild().Comment = comment;
    Publish(Session().OnChangeGuildCommentAck, 0);
}

REPLY(GuildDonation, GuildBase guild, Member own, Changes changes)
{
    Apply(changes);
    Guild().Update(*guild);
    Guild().UpdateGuildMember(own);
    BMUserInfo::SetGuildMemberInfo(own);
    Publish(Session().OnGuildDonationAck, 0);
    Toast(DonatedText);
}

REPLY(BuyGuildBuff, GuildBase guild)
{
    Toast(BuffBoughtText);
    ChangeGuildInfoAck(guild);
}

REPLY(GuildBuffLevelup, GuildBase guild)
{
    BuyGuildBuffAck(guild);
}

// Its shop

REPLY(GetGuildShopInfo, List<BRGuildShopGoods> bought, List<BRGuildShopGoodsScript> offered)
{
    State().GuildShopGoodsInfo = bought;
    State().guildShopGoodsScriptList = offered;
    Publish(Session().OnGetGuildShopInfoAck);
}

REPLY(LevelUpGuildShop, GuildBase guild, List<BRGuildShopGoods> bought, List<BRGuildShopGoodsScript> offered)
{
    Guild().Update(*guild);
    State().GuildShopGoodsInfo = bought;
    State().guildShopGoodsScriptList = offered;
    Publish(Session().OnLevelUpGuildShopAck);
    Toast(ShopLevelUpText);
}

REPLY(BuyGuildShopGoods, Ref<BRGuildShopGoods> bought, Changes changes)
{
    BMUserInfo::SetGuildShopBuyInfo(bought);
    const Rewards rewards = Gain(changes);
    AnnounceGoods(changes);
    ShowPurchase(rewards, changes);
    Publish(Session().OnBuyGuildShopGoodsAck);
}

// The board on which members ask each other for resources

REPLY(GetGuildResourceRequestList, List<BRGuildResourceRequestInfo> requests, List<BRGuildResourceSupportInfo> supports)
{
    BMUserInfo::SetGuildSupportInfo(supports);
    Publish(Session().OnGetGuildResourceRequestListAck, {requests, supports});
}

REPLY(RequestGuildResource, Ref<BRGuildResourceRequestInfo> request)
{
    Toast(ResourceRequestedText);
    Publish(Session().OnRequestGuildResourceAck, request);
}

REPLY(SupportGuildResource, Ref<BRGuildResourceRequestInfo> request, Ref<BRGuildResourceSupportInfo> support, Changes changes)
{
    BMUserInfo::AddGuildSupportInfo(support);
    GainAndShow(changes);
    Publish(Session().OnSupportGuildResourceAck, request);
}
