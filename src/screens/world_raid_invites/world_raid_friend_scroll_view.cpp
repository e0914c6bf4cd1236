/*
 * Fills and runs the rows of people who can be invited to a raid. The two Of functions turn
 * friends and guild members into one kind of record, so a row has to tell them apart only when it
 * is matched or sends an invitation. Until when somebody counts as invited is stored by account in
 * the shared raid info, not in the row, and so outlasts a redraw of the list.
 */
#include "screens/world_raid_invites/world_raid_friend_scroll_view.h"

#include "base/enums/rewards/resource_type.h"
#include "base/records/guild/br_guild_member.h"
#include "base/records/social/br_friend_info.h"
#include "content/texts/bm_string.h"
#include "data/player/modes/world_raid_info.h"
#include "data/player/player_state.h"
#include "data/player/server_time.h"
#include "data/player/user_rank.h"
#include "data/rules/heroes/looks/skins.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "framework/popup_args/world_raid.h"
#include "framework/popups/message_popups.h"
#include "net/game_server/social.h"
#include "net/protocol/game/profile.h"
#include "net/protocol/game/world_raid.h"
#include "widgets/cells/resource_icon_helper.h"
#include "widgets/social/chat_lines.h"
#include "widgets/social/player_lists.h"

COMPONENT(WorldRaidFriendScrollViewItem)
COMPONENT(WorldRaidFriendScrollView)

namespace {

constexpr std::int32_t DeletedText = 8943;

} // namespace

Ref<WorldRaidFriendInfo> WorldRaidFriendInfo::Of(const BRFriendInfo& other)
{
    // The values go in by position and must follow the field order of the struct; several
    // neighbours are integers, so a mix-up could still compile. A friend's record holds
    // experience, from which the rank is worked out here.
    return Ref<WorldRaidFriendInfo>::Of({other.AccountID, other.Nickname, other.State, BMUserInfo::GetUserRank(other.Exp),
                                         other.tmLastLogIn, other.RepresentProfile, other.GetTotalPower(), other.SkinID,
                                         FriendType::Friend});
}

Ref<WorldRaidFriendInfo> WorldRaidFriendInfo::Of(const BRGuildMember& member)
{
    // ConnectState fills State, which the friends popup compares with BRFriendInfo::STATE::Online,
    // so both records must use the same number for being online. The rank is taken over as it
    // stands.
    return Ref<WorldRaidFriendInfo>::Of({member.AccountID, member.NickName, member.ConnectState, member.UserRank,
                                         member.tmLastLogIn, member.TitleUnitID, member.GetTotalPower(), member.SkinID,
                                         FriendType::Guild});
}

void WorldRaidFriendScrollViewItem::Init(const Ref<WorldRaidFriendInfo>& info)
{
    friendInfo = info;
    nick->SetText(ChatLines::Name(info->Nickname));
    level->SetText(info->UserRank);
    atk->SetText(info->TotalPower);
    profile->SetIconType(ToInt(ResourceType::Profile), info->RepresentProfile, BMUnit::GetSkinIndexBySkinID(info->SkinID));
    ShowLastSeen(online, info->State, info->tmLastLogIn);
}

// The type counts too: a guild member who has become a friend is no longer the same row, because
// another request invites him.
bool WorldRaidFriendScrollViewItem::Shows(const Ref<WorldRaidFriendInfo>& info) const
{
    return friendInfo->AccountID == info->AccountID && friendInfo->type == info->type;
}

void WorldRaidFriendScrollViewItem::Start()
{
    // Init must have run before this. The handlers stay bound to this account, while the timer
    // below reads friendInfo afresh and so follows a renewed record.
    const std::int32_t id = friendInfo->AccountID;
    Interval(1).Subscribe(this, [this] { ShowLastSeen(online, friendInfo->State, friendInfo->tmLastLogIn); });
    detailBtn->OnPress().Subscribe(this, [this, id] {
        // The player's own account asks for no details.
        if (id != BMUserInfo::State().AccountID)
            details.Send([id] { GameServer::GetUserInfoReq(id); });
    });
    inviteBtn->OnPress().Subscribe(this, [this] { Invite(); });
    // Also by a row that has been drawn anew since.
    const auto isInvited = [id] { return BMUserInfo::GetTime() < BMUserInfo::State().worldRaidInfo->invitedUntil.Get(id); };
    // The comparison is strict: if the stored time is 12:00:10, the button is still off at
    // 12:00:09 and usable again at 12:00:10.
    Watch(isInvited).Subscribe(this, [this](bool isWaiting) { inviteBtn->SetUsable(!isWaiting); });

    const auto isThis = [id](std::int32_t deleted) { return deleted == id; };
    // The row goes whether the player deleted the friend or was deleted by him. The toast below
    // follows only the reply to his own request.
    GameServer::OnDelFriendAck().Merge(GameServer::OnDelFriendNot()).Where(isThis).Subscribe(this, [this] {
        Object()->Show(false);
    });
    GameServer::OnDelFriendAck().Where(isThis).Subscribe(this, [] { BMPopupBox::ShowToast(BMString::GetString(DeletedText)); });
}

void WorldRaidFriendScrollViewItem::Invite()
{
    const std::int32_t id = friendInfo->AccountID;
    const auto raid = BMUserInfo::State().worldRaidInfo;
    // Both requests take the same arguments, so one pointer can hold either.
    const auto request = friendInfo->type == WorldRaidFriendInfo::FriendType::Friend ? &GameServer::InviteFriendWorldRaidReq
                                                                                     : &GameServer::InviteGuildMemberWorldRaidReq;
    const auto invite = [&] {
        // Marked before the request goes out, so the button is blocked without waiting for the
        // server.
        raid->invitedUntil.Set(id, BMUserInfo::GetTime().AddSeconds(PBWorldRaidInviteMessage::Seconds));
        request(id, raid->RoomIndex(), raid->GroupID());
    };
    // The last callback takes the mark back, so that a failed invitation does not block the button
    // for the full time. It can run after this method has returned and therefore copies id and
    // raid, while invite borrows its locals and must run within Send.
    inviting.Send(this, invite, nullptr, [=] { raid->invitedUntil.Remove(id); });
}
