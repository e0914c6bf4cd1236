/*
 * Shows a small card about one player of the raid room near a given screen point, with buttons to
 * see his details, remove him from the room or ask him to be a friend. The popup argument carries
 * the player and the point, and has to arrive through InitPopupbox before Start reads it. Start
 * fills the card, wires the buttons, follows the room and places the card last. From then on
 * replies and room notices can close it.
 */
#include "base/enums/rewards/resource_type.h"
#include "base/records/arenas/br_room_user_info.h"
#include "data/player/modes/world_raid_info.h"
#include "data/player/player_state.h"
#include "data/player/social/friends.h"
#include "data/player/user_rank.h"
#include "data/rules/heroes/looks/skins.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/screen.h"
#include "framework/popup_args/world_raid.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/profile.h"
#include "net/match_server/raid_rooms.h"
#include "net/protocol/game/profile.h"
#include "net/protocol/game/social.h"
#include "net/protocol/match/raid_rooms.h"
#include "net/session/request_guard.h"
#include "widgets/cells/resource_icon_helper.h"
#include "widgets/social/chat_lines.h"

namespace {

// Fetched anew at each use, so that the card sees the host and the members as they are at that
// moment.
const WorldRaidInfo& Raid()
{
    return *BMUserInfo::State().worldRaidInfo;
}

} // namespace

// The card of another player in the waiting room, beside his place.
class PopupBoxWorldRaidUserInfo : public PopupBoxBase {
public:
    Link<SceneObject> rect; // the whole screen
    Link<SceneObject> userInfoRect;
    Link<Button> closeBtn; // optional
    Link<Button> userInfoBtn, kickOutBtn, addFriendBtn;
    Link<ResourceIconHelper> profile;
    Link<BCTMPro> levelText;
    Link<Label> guildText, nickNameText;
    FIELDS_OF(PopupBoxBase, rect, userInfoRect, closeBtn, userInfoBtn, kickOutBtn, addFriendBtn, profile, levelText, guildText,
              nickNameText)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBWorldRaidUserInfo>(boxArg); }

protected:
    void Start() override
    {
        const BRRoomUserInfo& user = *arg->userInfo;
        nickNameText->SetText(ChatLines::Name(user.Nickname));
        guildText->SetText(ChatLines::Guild(user.GuildName));
        levelText->SetText(BMUserInfo::GetUserRank(user.Exp));
        profile->SetIconType(ToInt(ResourceType::Profile), user.RepresentProfile, BMUnit::GetSkinIndexBySkinID(user.SkinID));
        // Only a host sees this button. He sees it on his own card too, which is why KickOut
        // checks the account again.
        kickOutBtn->Object()->Show(Raid().IsHost());
        addFriendBtn->Object()->Show(!BMUserInfo::IsFriendOrAsked(user.AccountID));
        WireButtons();
        FollowRoom();
        TakePlace();
    }

private:
    // Below the point, so that the player's face stays in sight, or as close to it as the whole card allows.
    void TakePlace()
    {
        const auto point = Screen::ToLocal(rect->transform, arg->screenPoint);
        // Without a local point there is no place for the card, so it stays hidden while the popup
        // remains open.
        userInfoRect->Show(point.has_value());
        if (!point)
            return;
        const Vec2 size = userInfoRect->transform.Size();
        // How far the card may move from the middle before an edge leaves the screen. A screen
        // 1000 wide and a card 400 wide give 300, so a point at x 450 puts the card at 300. The
        // card must not be larger than rect, because std::clamp needs a lower bound that is not
        // above the upper one.
        const Vec2 room = (rect->transform.Size() - size) / 2;
        userInfoRect->transform.SetAnchoredPosition(
            {std::clamp(point->x, -room.x, room.x), std::clamp(point->y - size.y / 2, -room.y, room.y)});
    }

    void WireButtons()
    {
        CloseOnPress(closeBtn);
        userInfoBtn->OnPress().Subscribe(this,
                                         [this] { details.Send([&] { GameServer::GetUserInfoReq(arg->userInfo->AccountID); }); });
        // Closes on the reply, not on the press, so the card stays while the details are still on
        // their way.
        GameServer::OnGetUserInfoAck().Subscribe(this, [this] { CloseSelf(); });
        kickOutBtn->OnPress().Subscribe(this, [this] { KickOut(); });
        CloseOnPress(addFriendBtn, [this] { GameServer::ApplicationFriendReq(arg->userInfo->AccountID); });
    }

    void FollowRoom()
    {
        MatchServer::OnWorldRaidUserKickAck().Subscribe(this, [this] { CloseSelf(); });
        // The notice can be about somebody else, so the card closes only if the own player is no
        // longer found in the room. The shared raid info must already be up to date when this
        // filter runs.
        MatchServer::OnWorldRaidUserKickNot().Where([] { return !Raid().GetRoomUserInfo(); }).Subscribe(this, [this] {
            CloseSelf();
        });
    }

    void KickOut()
    {
        const std::int32_t ownID = BMUserInfo::State().AccountID;
        if (arg->userInfo->AccountID == ownID)
            return BMPopupBox::ShowClientError(BMError::Error_WorldRaidCantKickYourSelf);
        kicking.Send([&] { MatchServer::WorldRaidUserKickReq(ownID, Raid().RoomIndex(), arg->userInfo->AccountID); });
    }

    Ref<PBWorldRaidUserInfo> arg;
    // Two guards, so that a request for details and a kick are tracked apart from each other.
    RequestGuard details, kicking;
};
COMPONENT(PopupBoxWorldRaidUserInfo)
