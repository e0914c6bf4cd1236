/*
 * Carries chat between players and shows their profiles. Channels below the guild start id are
 * open to whoever enters them, and the channel entered is kept on the signed-in player; the others
 * belong to guilds and follow membership. NewChat first finds the listeners, which also proves
 * that the speaker is one of them, and then sends each the same line. That line is built from the
 * speaker's stored card, not from what the client says about him.
 */
#include "data/player/social/chat.h"
#include "base/enums/echat_type.h"
#include "base/records/account/br_user_detail_info.h"
#include "base/records/guild/br_guild.h"
#include "base/records/social/br_chat_info.h"
#include "content/tables/constants.h"
#include "engine/core/text.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/players.h"
#include "sample/server/core/restraint.h"
#include "sample/server/core/server_tables.h"
#include "sample/server/game/guilds.h"
#include "server/calls/game/chat.h"
#include "server/calls/game/profile.h"
#include "server/notices.h"

namespace Server {

namespace {

// In UTF-16 units; a longer message is cut by LineOf, not refused.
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

// Those who hear what is said in a channel: who has entered it, or the members of the guild. Refuses who isn't one of them.
std::vector<std::int32_t> ListenersIn(std::int32_t channel)
{
    std::vector<std::int32_t> listeners;
    if (channel < BMResource::GetGuildChatStartID()) {
        for (const auto& visitor : SignedIn())
            if (visitor->chatChannel == channel)
                listeners.push_back(visitor->accountID);
    } else if (channel == BMUserInfo::GetGuildChatChannel()) {
        // Guild members hear the channel without entering it, and whether or not they are signed
        // in isn't asked here.
        for (const auto& member : MembersOf(*OwnGuild()))
            listeners.push_back(member->AccountID);
    }
    // Also refuses another guild's channel, since neither branch fills the list for it.
    Require(std::ranges::count(listeners, AccountID()) > 0, BMError::Error_ChatChannelInvalidChannelID);
    return listeners;
}

} // namespace

HANDLER(NewChangeChatChannel, std::int32_t channel)
{
    Require(channel >= 0 && channel < BMResource::GetGuildChatStartID(), BMError::Error_ChatChannelInvalidChannelID);
    // The channel changes only once the request has been committed. Until then Caller() still
    // holds the old one, which the loop below uses to keep small talk from being repeated when a
    // player enters the channel he is already in.
    AfterCommit([caller = Caller(), channel] { caller->chatChannel = channel; });
    Reply(channel);
    for (const auto& talk : ServerTable<SmallTalk>("small_talk"))
        if (talk->channel == channel && Caller()->chatChannel != channel)
            Tell(AccountID()).NewChatNot(LineOf(*Find<Card>(NeighbourIDs().at(talk->neighbour)), channel, talk->line));
}

HANDLER(NewChat, Ref<BRChatInfo> said)
{
    Require(said->ChannelID >= 0, BMError::Error_ChatChannelInvalidChannelID);
    const auto listeners = ListenersIn(said->ChannelID);
    // Only the test is trimmed; the message goes out with its spaces.
    Require(!Trim(said->ChatMsg).empty());
    // Asked last, so only a message that has passed the other checks gets this far.
    RequireRestraint(AccountID());
    Reply();
    const auto line = LineOf(*OwnCard(), said->ChannelID, said->ChatMsg);
    // The speaker is among the listeners and so receives his own line too.
    for (const std::int32_t listener : listeners)
        Tell(listener).NewChatNot(line);
}

HANDLER(GetUserInfo, std::int32_t accountID)
{
    // State() means the account that is being served, so the guild is read in the name of the one
    // asked about.
    const auto guild = As(accountID, [] { return State().GuildInfo; });
    const auto card = Find<Card>(accountID);
    // A copy, so that shortening it leaves the card's own team whole. A team of six shows its
    // first four, and one of two stays as it is.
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
