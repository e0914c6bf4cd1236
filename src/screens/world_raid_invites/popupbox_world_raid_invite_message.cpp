/*
 * Shows a raid invitation that slides in, waits and slides out by itself unless it is accepted.
 * The timed courses share one slot, timeline, so starting another takes the place of the one
 * before. Accept checks cost, progress and ticket, then Enter holds the message in view while Join
 * connects the player to the room. A failure from there on ends in GiveUp, which sends the message
 * away.
 */
#include "base/records/account/br_resource_info.h"
#include "data/player/battles/world_raid.h"
#include "data/rules/costs.h"
#include "data/rules/modes/world_raid.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/tweens.h"
#include "framework/actions/world_raid_rooms.h"
#include "framework/popup_args/world_raid.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "net/session/world_raid_invite_info.h"
#include "widgets/social/chat_lines.h"

// An invitation to a raid. It slides in, and out again unless the player accepts: then it stays until he is in the room.
class PopupboxWorldRaidInviteMessage : public PopupBoxBase {
public:
    Link<Button> closeBtn, accpetBtn;
    Link<BCTMPro> messageText;
    Link<SceneObject> rect; // what slides
    // Added to the starting height: from 100 the message comes to rest at 30, and it leaves by
    // going back to 100.
    float endValue = -70;   // how far
    float moveDuration = 0.5f;
    // By default as long as the inviter's button stays blocked, so he can ask again at about the
    // time this message goes.
    float waitTime = PBWorldRaidInviteMessage::Seconds;
    FIELDS_OF(PopupBoxBase, closeBtn, accpetBtn, messageText, rect, endValue, moveDuration, waitTime)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { info = Expect<PBWorldRaidInviteMessage>(boxArg)->info; }

protected:
    void Start() override
    {
        messageText->SetText(ChatLines::Name(info->nickName), BMContents::GetWorldRaidDungeonNameByGroupID(info->groupID));
        CloseOnPress(closeBtn);
        accpetBtn->OnPress().Subscribe(this, [this] { Accept(); });

        // Must be read before the first slide moves the rect, as every later target is counted
        // from it.
        hiddenY = rect->transform.AnchoredPosition().y;
        timeline = RunWith(this, Visit());
    }

private:
    Sequence Visit()
    {
        SetUsable(false);
        co_await Slide(hiddenY + endValue);
        SetUsable(true);
        co_await RealSeconds(waitTime);
        co_await Leave();
    }

    Sequence Leave()
    {
        co_await Slide(hiddenY);
        CloseSelf();
    }

    Sequence Slide(float y)
    {
        // Replacing a sequence need not stop the movement it started, and two tweens on the same
        // rect would pull it to different heights.
        Tween::KillAllOn(rect.Get());
        Tweens::MoveY(rect, y, moveDuration).InRealTime();
        co_await RealSeconds(moveDuration);
    }

    void SetUsable(bool on)
    {
        closeBtn->SetUsable(on);
        accpetBtn->SetUsable(on);
    }

    void Accept()
    {
        // The two refusals below leave timeline alone, so the message goes on with its countdown
        // after the error.
        if (!CanPay(BMContents::GetWorldRaidDungeonJoinCost(info->groupID)))
            return BMPopupBox::ShowClientError(BMError::Error_NotEnoughWorldRaidDungeonJoinCost);
        if (!BMUserInfo::CheckWorldRaidPartyDungeonOpen(info->groupID))
            return BMPopupBox::ShowClientError(BMError::Error_WorldRaidClearPreviousDungeon);
        timeline = RunWith(this, Visit()); // time to answer the question about a missing ticket
        WithWorldRaidTicket(info->groupID, BMContents::RaidInParty, this, [this] { Enter(); });
    }

    void Enter()
    {
        SetUsable(false);
        isNotClose = true;
        // Replaces the visit, whose countdown would otherwise close the message in the middle of
        // joining.
        timeline = RunWith(this, Slide(hiddenY + endValue));
        ConnectToWorldRaid(this, [this] { Join(); }, [this] { GiveUp(); });
    }

    void Join()
    {
        // Entering can fail at once, by returning false, or later through the callback; both ways
        // lead to GiveUp.
        if (!EnterWorldRaidRoom(this, [this] { JoinWorldRaidRoom(info->roomIndex); }, [this] { GiveUp(); }))
            GiveUp();
    }

    void GiveUp()
    {
        isNotClose = false;
        // The buttons were switched off in Enter and stay off, so the invitation cannot be
        // accepted again on its way out.
        timeline = RunWith(this, Leave());
    }

    Ref<WorldRaidInviteInfo> info;
    float hiddenY = 0;
    RunSlot timeline;
};
COMPONENT(PopupboxWorldRaidInviteMessage)
