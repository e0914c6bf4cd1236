/*
 * Keeps the world, guild and world raid chats as separate lists in the player state. A new line
 * first pushes out the oldest if its list is full, then is appended with a number from a counter
 * that the three share. Blocked players are left out on reading, not on storing, so their lines
 * take up room and show again once the block ends.
 */
#include "data/player/social/chat.h"

#include "account/chat_block_list.h"
#include "base/enums/echat_type.h"
#include "base/record_lists.h"
#include "base/records/dungeons/br_alien_dungeon_info.h"
#include "base/records/guild/br_guild.h"
#include "base/records/social/br_chat_info.h"
#include "content/tables/constants.h"
#include "data/player/player_state.h"
#include "data/player/records/br_client_chat_info.h"
#include "data/player/server_time.h"
#include "data/rules/events/locks.h"

namespace BMUserInfo {

namespace {

using Lines = std::vector<Ref<BRClientChatInfo>>;

// How many lines a chat keeps: as a rule, and while the server has switched the short history off.
struct History {
    std::size_t usual;
    std::size_t longest;
};
constexpr History WorldHistory{25, 50};
constexpr History GuildHistory{30, 200};
constexpr std::size_t WorldRaidHistory = 200;

void DropOldestIfFull(Lines& lines, std::size_t limit)
{
    // Drops a single line, so a list already over the limit doesn't shrink: 40 lines with a limit
    // of 25 become 39, and the append makes them 40 again.
    if (lines.size() >= limit)
        lines.erase(lines.begin());
}

void MakeRoom(Lines& lines, History history)
{
    if (!BMEvent::CheckSystemFunctionOff(SystemFunction::ShortChatHistory))
        DropOldestIfFull(lines, history.usual);
    // Never a second loss at the limit: of 50 world lines the usual limit has left 49, which is
    // below 50.
    DropOldestIfFull(lines, history.longest);
}

Ref<BRClientChatInfo> NewLine(const Ref<BRChatInfo>& chatInfo)
{
    return Ref<BRClientChatInfo>::Make(State().chatUid++, GetTime(), chatInfo);
}

Lines WithoutBlocked(const Lines& lines)
{
    return Filtered(lines, [](const BRClientChatInfo& line) { return !BMAuth::IsBlockedChatUser(line.chatInfo->AccountID); });
}

} // namespace

void AddChat(const Ref<BRChatInfo>& chatInfo)
{
    // The channel number alone decides, and for a guild line the type in the caller's record is
    // overwritten to fit.
    const bool ofGuild = chatInfo->ChannelID >= BMResource::GetGuildChatStartID();
    if (ofGuild)
        chatInfo->ChatType = ToInt(ECHAT_TYPE::GUILD);
    auto& lines = ofGuild ? State().guildChatList : State().worldChatList;
    MakeRoom(lines, ofGuild ? GuildHistory : WorldHistory);
    lines.push_back(NewLine(chatInfo));
}

void AddSharedAlienDungeon(const Ref<BRAlienDungeonInfo>& dungeon)
{
    const auto chatInfo = Ref<BRChatInfo>::Make();
    chatInfo->ChatType = ToInt(ECHAT_TYPE::ADVERTISE);
    // WithoutBlocked goes by this id, so invitations of blocked players are hidden too.
    chatInfo->AccountID = dungeon->AccountID;
    MakeRoom(State().worldChatList, WorldHistory);
    State().worldChatList.push_back(Ref<BRClientChatInfo>::Make(State().chatUid++, DateTime(), chatInfo, dungeon));
}

void AddWorldRaidChat(const Ref<BRChatInfo>& chatInfo)
{
    const auto line = NewLine(chatInfo);
    // This limit is fixed; the switch for the short history has no effect on it.
    DropOldestIfFull(State().worldRaidChatList, WorldRaidHistory);
    State().worldRaidChatList.push_back(line);
}

Lines GetWorldChatList()
{
    return WithoutBlocked(State().worldChatList);
}

Lines GetGuildChatList()
{
    return WithoutBlocked(State().guildChatList);
}

Lines GetWorldRaidChatList()
{
    return WithoutBlocked(State().worldRaidChatList);
}

std::int32_t GetGuildChatChannel()
{
    const std::int64_t guild = State().GuildInfo->UID;
    // Unsigned addition wraps where a signed one would overflow. If the guild channels start at
    // 1000, guild 7 gets 1007, which AddChat takes for a guild channel.
    return guild == -1 ? -1 : static_cast<std::int32_t>(std::uint32_t(guild) + std::uint32_t(BMResource::GetGuildChatStartID()));
}

float ChatAlphaValue()
{
    return State()._chatAlphaValue;
}

void SetChatAlphaValue(float alpha)
{
    State()._chatAlphaValue = std::clamp(alpha, 0.0f, 1.0f);
}

} // namespace BMUserInfo
