/*
 * Runs four tabs over two scroll views: one for friends, found strangers and applicants, the other
 * for blocked chat users. The current tab in state decides what PlayersOfTab gathers, which parts
 * Redraw shows and how ShowCount words the number. Presses and server events change the data or
 * the state first and then redraw from it, so no tab keeps a list of its own here.
 */
#include "account/chat_block_list.h"
#include "base/records/social/br_friend_info.h"
#include "content/tables/constants.h"
#include "data/player/seasons.h"
#include "data/player/social/friends.h"
#include "engine/ui/controls/dropdown.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/controls/toggle.h"
#include "framework/lists/empty_scroll_view_ui.h"
#include "framework/popups/popup_box_base.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/server_info.h"
#include "net/game_server/social.h"
#include "net/protocol/game/social.h"
#include "net/session/br_net_game_server.h"
#include "screens/social/chat_user_block_scroll_view.h"
#include "widgets/social/friend_scroll_view.h"
#include "widgets/social/player_lists.h"

namespace {

using Relation = BRFriendInfo::TYPE;
using Players = std::vector<Ref<BRFriendInfo>>;

enum class TAP { LIST, FIND, REQUEST, CHAT_BLOCK };

// Tells whether sending to all would still do something for this friend. If the player has sent
// today, it is true just when the friend's gift came today and is uncollected; a gift from an
// earlier day doesn't count.
bool HasGiftLeft(const Ref<BRFriendInfo>& other)
{
    const bool hasSentOne = BMUserInfo::CheckSameSeasonDay(other->tmPointRecv);
    return !HasSentToday(*other) || (hasSentOne && !HasCollected(*other));
}

} // namespace

// Friends, the search for new ones, those who ask to be, and those whose chat is blocked.
class PopupboxFriends : public PopupBoxBase {
public:
    Link<Toggle> tapFriendsBtn, tapFindBtn, tapApplyBtn, tapChatBlockBtn;
    Link<SceneObject> applyAlarm; // somebody asks to be a friend
    Link<SceneObject> firendListObj, orderObj, searchObj;
    Link<BCTMPro> friendCount;
    Link<Button> closeBtn, allSendBtn, orderAscBtn, orderDescBtn, search;
    Link<Dropdown> sortDropdown;
    Link<InputField> searchInputField;
    Link<FriendScrollView> scrollView;
    Link<ChatUserBlockScrollView> chatUserBlockScrollView;
    Link<SceneObject> listEmptyObj, searchEmptyObj, acceptEmptyObj, chatUserBlockEmptyObj;
    Link<EmptyScrollViewUI> emptyImage;
    FIELDS_OF(PopupBoxBase, tapFriendsBtn, tapFindBtn, tapApplyBtn, tapChatBlockBtn, applyAlarm, firendListObj, orderObj,
              searchObj, friendCount, closeBtn, allSendBtn, orderAscBtn, orderDescBtn, search, sortDropdown, searchInputField,
              scrollView, chatUserBlockScrollView, listEmptyObj, searchEmptyObj, acceptEmptyObj, chatUserBlockEmptyObj,
              emptyImage)

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        searching.Begin();
        WireSorting();
        WireRequests();
        chatUserBlockScrollView->OnReleaseChatBlock().Subscribe(this, [this] { Redraw(); });
        // The state is set before the redraw, because everything drawn depends on it.
        for (const auto& [toggle, tab] : {std::pair(tapFriendsBtn, TAP::LIST),
                                          {tapFindBtn, TAP::FIND},
                                          {tapApplyBtn, TAP::REQUEST},
                                          {tapChatBlockBtn, TAP::CHAT_BLOCK}})
            toggle->OnPress().Subscribe(this, [this, tab] {
                state = tab;
                RedrawFromStart();
            });
        // Wired before the request below goes out, so that news arriving through OnCheckServerinfo
        // finds the redraw in place.
        KeepDrawn(this, [this] { Redraw(); }, GameServer::OnUpdateFriends(), GameServer::OnCheckServerinfo());
        BRNetGameServer::Instance().CheckServerInfoReq(); // others have come and gone
    }

private:
    void WireSorting()
    {
        OfferOrders(sortDropdown);
        sortDropdown->OnChoice().Subscribe(this, [this] { RedrawFromStart(); });
        // Redraw shows one of the two buttons at a time, so a press on either simply flips the
        // order.
        orderAscBtn->OnPress().Merge(orderDescBtn->OnPress()).Subscribe(this, [this] {
            isDescending = !isDescending;
            RedrawFromStart();
        });
    }

    void WireRequests()
    {
        // All friends are sent, even those with no gift left; HasGiftLeft decides just whether the
        // button is usable. The inner lambda captures the local list by reference, so it has to
        // run before this handler returns.
        allSendBtn->OnPress().Subscribe(this, [this] {
            std::vector<std::int32_t> all;
            for (const auto& player : BMUserInfo::GetFriendList(Relation::Friend))
                all.push_back(player->AccountID);
            request.Send([&] { GameServer::UpdateFriendPointReq(all, all); });
        });
        search->OnPress().Subscribe(this, [this] { searching.Find(searchInputField->Text()); });
        searchInputField->OnSubmit().Subscribe(this, [this] { search->Press(); });

        // The row has hidden itself.
        GameServer::OnDelFriendAck().Merge(GameServer::OnDelFriendNot()).Subscribe(this, [this] {
            // Recounts without a Redraw, which leaves the list and its position alone. On the
            // other tabs the number of friends would be the wrong count.
            if (state == TAP::LIST)
                ShowCount(CountOf(BMUserInfo::GetFriendList(Relation::Friend)));
        });
    }

    // For a new tab or order, where the old position means nothing. Server updates call Redraw
    // directly and so don't ask for a jump to the start.
    void RedrawFromStart()
    {
        scrollView->ScrollToStart();
        Redraw();
    }

    void Redraw()
    {
        applyAlarm->Show(BMUserInfo::CheckApplicationFriend());
        // Empty on the blocked tab, which also empties the friend list while it is hidden.
        const Players players = PlayersOfTab();
        scrollView->SetItemList(players);
        const bool showsBlocked = state == TAP::CHAT_BLOCK;
        scrollView->Object()->Show(!showsBlocked);
        chatUserBlockScrollView->Object()->Show(showsBlocked);
        // The blocked list is filled before it is counted below, as GetCount is asked of the view
        // itself.
        if (showsBlocked)
            chatUserBlockScrollView->SetItemList(BMAuth::GetChatUserBlockList());
        else
            chatUserBlockScrollView->ClearItem();
        ShowCount(showsBlocked ? chatUserBlockScrollView->GetCount() : CountOf(players));

        // These are the two tabs that PlayersOfTab sorts, so the sort controls appear just there.
        const bool isSorted = state == TAP::LIST || state == TAP::REQUEST;
        firendListObj->Show(state == TAP::LIST);
        searchObj->Show(state == TAP::FIND);
        orderObj->Show(isSorted);
        orderAscBtn->Object()->Show(isDescending);
        orderDescBtn->Object()->Show(!isDescending);
    }

    Players PlayersOfTab()
    {
        if (state == TAP::CHAT_BLOCK)
            return {};
        if (state == TAP::FIND)
            return searching.Strangers();
        // Sorting rearranges this local vector; the search results above are returned in the order
        // Strangers gives them.
        Players players = BMUserInfo::GetFriendList(state == TAP::LIST ? Relation::Friend : Relation::Assept);
        SortPlayers(players, ChosenOrder(sortDropdown), &BRFriendInfo::Exp, isDescending);
        return players;
    }

    // Expects the count of the current tab, since state picks both the wording and the empty
    // marker.
    void ShowCount(std::int32_t count)
    {
        friendCount->SetStringID(state == TAP::LIST ? "outOf"_text : "friends.listed"_text);
        friendCount->SetText(count, BMResource::GetMaxFriendCount());
        // Looks at the friends whichever tab is open, so the button doesn't depend on the count
        // passed in.
        allSendBtn->SetUsable(std::ranges::any_of(BMUserInfo::GetFriendList(Relation::Friend), HasGiftLeft));
        // All four markers are set each time, which clears the one of the tab just left. A count
        // of 0 on FIND shows searchEmptyObj and hides the other three.
        for (const auto& [marker, tab] : {std::pair(listEmptyObj, TAP::LIST),
                                          {searchEmptyObj, TAP::FIND},
                                          {acceptEmptyObj, TAP::REQUEST},
                                          {chatUserBlockEmptyObj, TAP::CHAT_BLOCK}})
            marker->Show(count == 0 && state == tab);
        emptyImage->Object()->Show(count == 0);
        if (count == 0)
            emptyImage->PlayEffect();
    }

    TAP state = TAP::LIST;
    // Starts with the highest first; orderAscBtn is then the button shown, and pressing it turns
    // this false.
    bool isDescending = true;
    FriendSearch searching;
    RequestGuard request;
};
COMPONENT(PopupboxFriends)
