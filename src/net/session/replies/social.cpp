/*
 * Takes in the server's replies and notices on mail, friends and chat. A handler stores what came
 * in the player's state first and publishes on its stream afterwards, so listeners that read the
 * state find it current. Bodies under REPLY run only for code 0, while those under MESSAGE get
 * their arguments as they come.
 */
#include "net/game_server/social.h"
#include "account/auth.h"
#include "base/records/social/br_friend_info.h"
#include "data/player/social/chat.h"
#include "data/player/social/friends.h"
#include "net/game_server/chat.h"
#include "net/protocol/game/chat.h"
#include "net/protocol/game/chat_replies.h"
#include "net/protocol/game/social.h"
#include "net/protocol/game/social_replies.h"
#include "net/session/replies/handler.h"

using namespace GameReplies;

namespace {

constexpr std::int32_t FriendRequestSentText = 10206;

} // namespace

// Mail

REPLY(GetPostReward, Changes changes)
{
    const Rewards rewards = Gain(changes);
    // One publish per changed mail, so a reply that changes none publishes nothing here, though
    // the rewards are still shown.
    for (const auto& mail : changes->vecChangePost)
        Publish(OnGetPostRewardAck, mail);
    ShowRewards(rewards, changes);
}

REPLY(GetPostRewardType, std::int32_t, Changes changes)
{
    const Rewards rewards = Gain(changes);
    Publish(OnGetPostRewardTypeAck, changes->vecChangePost);
    ShowRewards(rewards, changes);
}

REPLY(DelPost, Changes changes)
{
    Apply(changes);
    Publish(OnDelPostAck, 0);
}

// Friends

REPLY(FindFriend, List<BRFriendInfo> found)
{
    State().Findfriends = found;
    Publish(OnUpdateFriends, 0);
}

REPLY(RecomFriendList, List<BRFriendInfo> recommended)
{
    // Shares the path of a search: the recommended friends replace the last found ones in
    // Findfriends, and OnUpdateFriends goes out.
    FindFriendAck(recommended);
}

REPLY(ChangeFriendInfo, Changes changes)
{
    Apply(changes);
    Publish(OnUpdateFriends, 0);
}

REPLY(ApplicationFriend, Changes changes)
{
    // A plain call of the handler above, so OnUpdateFriends is published before the toast appears.
    ChangeFriendInfoAck(changes);
    Toast(FriendRequestSentText);
}

REPLY(UpdateFriendPoint, Changes changes)
{
    GainTellAndShow(changes, OnUpdateFriends);
}

REPLY(DelFriend, Changes changes)
{
    Apply(changes);
    for (const auto& former : changes->vecDelFriendInfo)
        Publish(OnDelFriendAck, former->AccountID);
}

MESSAGE(DelFriendNot, std::int32_t accountID)
{
    BMUserInfo::DelFriend(accountID);
    Publish(OnDelFriendNot, accountID);
}

// Chat

REPLY(NewChat)
{
    Publish(OnNewChatAck, 0);
}

MESSAGE(NewChatNot, Ref<BRChatInfo> line)
{
    BMUserInfo::AddChat(line);
    Publish(OnNewChatNot, line);
}

REPLY(NewChangeChatChannel, std::int32_t channel)
{
    // std::exchange stores the new channel and hands back the old one. Going from 3 to 5 empties
    // the world chat, while a reply that names 5 again keeps its lines.
    if (std::exchange(State().ChatChannel, channel) != channel)
        State().worldChatList.clear();
    BMAuth::Change([&](AuthState& options) { options.chatChannelID = channel; });
    Publish(OnNewChangeChatChannelAck, channel);
}

// The older chat

REPLY(Chat)
{
    Publish(OnChatAck, 0);
}

MESSAGE(ChatNot, Ref<BRChatInfo> line)
{
    BMUserInfo::AddChat(line);
    Publish(OnChatNot, line);
}
