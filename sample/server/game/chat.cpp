#include "data/player/social/chat.h"
#include "base/enums/echat_type.h"
#include "base/records/account/br_user_detail_info.h"
#include "base/records/guild/br_guild.h"
#include "base/records/social/br_chat_info.h"
#include "content/tables/constants.h"
#include "engine/core/text.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/players.h"
#include "sample/server/core/server_tables.h"

namespace Server {
namespace {

constexpr std::size_t LongestMessage = 100;
constexpr std::size_t HeroesInProfile = 4;

// What a neighbour has just said when a player enters a channel.
struct SmallTalk {
    std::int32_t channel = 0;
    std::int32_t neighbour = 0; // his place among them
    std::string line;

    FIELDS(channel, neighbour, line)
};

// Who speaks is for the server to say.
Ref<BRChatInfo> LineOf(const Card& speaker, std::int32_t channel, std::string_view message)
{
    return Ref<BRChatInfo>::Of(
        {.ChatType = ToInt(channel < BMResource::GetGuildChatStartID() ? ECHAT_TYPE::ALL : ECHAT_TYPE::GUILD),
         .ChannelID = channel,
         .AccountID = speaker.AccountID,
         .RepresentProfile = speaker.RepresentProfile,
         .Nickname = speaker.NickName,
         .ChatMsg = std::string(Utf16Prefix(message, LongestMessage)),
         .SkinID = speaker.SkinID});
}

bool IsIn(const Visitor& visitor, std::int32_t channel)
{
    if (channel < BMResource::GetGuildChatStartID())
        return visitor.chatChannel == channel;
    return As(visitor.accountID, BMUserInfo::GetGuildChatChannel) == channel;
}

} // namespace

HANDLER(NewChangeChatChannel, std::int32_t channel)
{
    Require(channel >= 0 && channel < BMResource::GetGuildChatStartID(), BMError::Error_ChatChannelInvalidChannelID);
    AfterCommit([caller = Caller(), channel] { caller->chatChannel = channel; });
    Reply(channel);
    for (const auto& talk : ServerTable<SmallTalk>("small_talk"))
        if (talk->channel == channel && !IsIn(*Caller(), channel))
            Tell(AccountID()).NewChatNot(LineOf(*Find<Card>(NeighbourIDs().at(talk->neighbour)), channel, talk->line));
}

HANDLER(NewChat, Ref<BRChatInfo> said)
{
    Require(said->ChannelID >= 0 && IsIn(*Caller(), said->ChannelID), BMError::Error_ChatChannelInvalidChannelID);
    Require(!Trim(said->ChatMsg).empty());
    Reply();
    const auto line = LineOf(*OwnCard(), said->ChannelID, said->ChatMsg);
    for (const auto& visitor : SignedIn())
        if (IsIn(*visitor, line->ChannelID))
            Tell(visitor->accountID).NewChatNot(line);
}

HANDLER(GetUserInfo, std::int32_t accountID)
{
    const auto guild = As(accountID, [] { return State().GuildInfo; });
    const auto card = Find<Card>(accountID);
    auto team = card->team;
    team.resize(std::min(team.size(), HeroesInProfile));
    Reply(Ref<BRUserDetailInfo>::Of({.AccountID = accountID,
                                     .Nickname = card->NickName,
                                     .Exp = card->Exp,
                                     .RepresentProfile = card->RepresentProfile,
                                     .GuildUID = guild->UID,
                                     .GuildName = guild->Name,
                                     .vecUnitInfo = team,
                                     .SkinID = card->SkinID}));
}

} // namespace Server
