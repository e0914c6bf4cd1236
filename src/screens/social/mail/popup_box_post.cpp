/*
 * Shows the player's mail in four tabs, with the chosen letter beside the list, and sends the
 * requests to accept or delete it. A tab sets selectState, and ShowList draws everything from that
 * and the stored mail. Select is the way a mail is opened or closed, keeping selectPost, the
 * letter and the marked row in step. Requests change nothing on screen themselves; the replies
 * named in Start cause the next ShowList. The letter's place is shared with two offers, which
 * announce themselves through offerShown.
 */
#include "base/enums/rewards/post_type.h"
#include "base/record_lists.h"
#include "base/records/social/br_post_info.h"
#include "data/player/local_settings.h"
#include "data/player/records/br_post_client_info.h"
#include "data/player/social/mail.h"
#include "engine/ui/controls/toggle.h"
#include "framework/lists/empty_scroll_view_ui.h"
#include "framework/popups/popup_box_base.h"
#include "framework/scenes/kept_drawn.h"
#include "net/game_server/server_info.h"
#include "net/game_server/social.h"
#include "net/protocol/game/social.h"
#include "net/session/request_guard.h"
#include "screens/social/mail/post_detail.h"
#include "screens/social/mail/post_scroll_view.h"
#include "widgets/social/chat_lines.h"

using enum PostType;

// The mail box.
class PopupBoxPost : public PopupBoxBase {
public:
    Link<Toggle> systemPostToggle, eventPostToggle, playerPostToggle, receivePostToggle;
    Link<SceneObject> systemPostAlarm, eventPostAlarm, playerPostAlarm;
    Link<Button> allReceiveBtn, closeBtn;
    Link<PostScrollView> scrollView;
    Link<EmptyScrollViewUI> nonItemUI;
    Link<PostDetail> postObj;
    FIELDS_OF(PopupBoxBase, systemPostToggle, eventPostToggle, playerPostToggle, receivePostToggle, systemPostAlarm,
              eventPostAlarm, playerPostAlarm, allReceiveBtn, closeBtn, scrollView, nonItemUI, postObj)

    // Keeps which mails have been read.
    void ClosePopup() override { BMUserInfo::SaveUserLocalInfo(); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        // Unlike the other two marks, this one stands for player mail of any state, read or not,
        // and goes out once the tab has been opened.
        playerPostAlarm->Show(!BMUserInfo::GetPostList(PostType_User).empty());
        playerPostToggle->OnSwitchedOn().Subscribe(this, [this] { playerPostAlarm->Show(false); });
        for (const auto& [tab, kind] : {std::pair(systemPostToggle, PostType_System),
                                        {eventPostToggle, PostType_Event},
                                        {playerPostToggle, PostType_User},
                                        {receivePostToggle, PostType_Received}})
            tab->OnSwitchedOn().Subscribe(this, [this, kind] {
                // The kind is set first, as ShowList reads it. The open letter is closed because
                // it belongs to the tab that was left.
                selectState = kind;
                Select(nullptr);
                scrollView->ScrollToStart();
                ShowList();
            });

        scrollView->OnItemSelect().Subscribe(this, [this](Link<PostScrollViewItem> row) { Select(row); });
        postObj->offerShown.Subscribe(this, [this] {
            // The selection is cleared by hand, since Select(nullptr) would hide the letter and
            // with it the offer that has just been shown.
            selectPost = nullptr;
            scrollView->SetSelectItem(nullptr);
            nonItemUI->Object()->Show(false);
        });
        WireRequests();
        KeepDrawn(
            this, [this] { ShowList(); }, GameServer::OnGetPostRewardAck(), GameServer::OnGetPostRewardTypeAck(),
            GameServer::OnDelPostAck(), GameServer::OnCheckServerinfo());
    }

private:
    void WireRequests()
    {
        // Nothing is sent without a chosen mail. All three requests go through the same guard.
        postObj->postAcceptBtn->OnPress().Subscribe(this, [this] {
            if (selectPost)
                request.Send([&] { GameServer::GetPostRewardReq(selectPost->post); });
        });
        // Asks for the rewards of the open tab's kind only, not of the whole mail box.
        allReceiveBtn->OnPress().Subscribe(
            this, [this] { request.Send([&] { GameServer::GetPostRewardTypeReq(ToInt(selectState)); }); });
        postObj->postDelBtn->OnPress().Subscribe(this, [this] {
            if (selectPost)
                request.Send([&] { GameServer::DelPostReq({selectPost->post}); });
        });
    }

    // The letter that is open stays, unless its mail has left the list. So does an offer.
    void ShowList()
    {
        const auto mails = BMUserInfo::GetPostList(selectState);
        // Mails are compared by uid, so a letter stays open even if a reply has brought a new
        // record for it. Once accepted or deleted mail is gone from this list, its letter closes.
        if (selectPost && !FindBy(mails, &BRPostClientInfo::uid, selectPost->uid))
            Select(nullptr);
        scrollView->SetItemList(mails);
        // Mail in the received tab has nothing left to collect.
        allReceiveBtn->Object()->Show(selectState != PostType_Received);
        allReceiveBtn->SetUsable(!mails.empty());
        // The empty notice and the letter share a place, so the notice gives way while an offer is
        // open.
        nonItemUI->Object()->Show(mails.empty() && !postObj->Object()->IsOn());
        if (mails.empty())
            nonItemUI->PlayEffect();
        systemPostAlarm->Show(WaitsElsewhere(PostType_System));
        eventPostAlarm->Show(WaitsElsewhere(PostType_Event));
    }

    // The hub's mark stands for unread mail in any tab, so the tabs lead to it.
    bool WaitsElsewhere(PostType kind) const
    {
        // The open tab never carries a mark, since its unread mail is already in view.
        return kind != selectState && FindBy(BMUserInfo::GetPostList(kind), &BRPostClientInfo::state, PostState::State_NotRead);
    }

    void Select(Link<PostScrollViewItem> row)
    {
        // An empty row means that nothing is chosen, and the letter is hidden.
        selectPost = row ? row->ngInfo : nullptr;
        if (selectPost) {
            const BRPostInfo& post = *selectPost->post;
            // Opening a mail is what makes it read, whether or not its reward is taken.
            BMUserInfo::SetReadPost(post.UID);
            // One button fits each mail: delete once the reward has been received, accept before
            // that.
            postObj->Show({MailText(post.Subjects), MailText(post.Contents), ChatLines::Name(post.FromNickname),
                           post.vecRewardInfo, post.ReceivedReward ? postObj->postDelBtn : postObj->postAcceptBtn});
        } else {
            postObj->Hide();
        }
        scrollView->SetSelectItem(row);
    }

    PostType selectState = PostType_System;
    Ref<BRPostClientInfo> selectPost;
    // Shared by accept, accept all and delete.
    RequestGuard request;
};
COMPONENT(PopupBoxPost)
