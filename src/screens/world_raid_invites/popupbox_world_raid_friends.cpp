/*
 * Lets a player in a raid waiting room choose whom to invite, search for new friends and look
 * through friend requests, on three tabs. Start subscribes to friend, guild and server answers and
 * asks for fresh data. Those answers, a tab press or another sort order lead to Redraw, which
 * builds the visible list again from the player state or the search. The popup itself keeps just
 * the current tab and the search.
 */
#include "base/records/arenas/br_room_user_info.h"
#include "base/records/arenas/br_world_raid_room.h"
#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_member.h"
#include "data/player/modes/world_raid_info.h"
#include "data/player/player_state.h"
#include "data/player/social/friends.h"
#include "data/player/social/guild.h"
#include "engine/ui/controls/dropdown.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/controls/toggle.h"
#include "framework/lists/empty_scroll_view_ui.h"
#include "framework/popups/popup_box_base.h"
#include "net/game_server/guild.h"
#include "net/game_server/server_info.h"
#include "net/game_server/social.h"
#include "net/match_server/raid_rooms.h"
#include "net/protocol/game/guild.h"
#include "net/session/br_net_game_server.h"
#include "screens/world_raid_invites/world_raid_friend_scroll_view.h"
#include "widgets/social/friend_scroll_view.h"
#include "widgets/social/player_lists.h"

namespace {

using Relation = BRFriendInfo::TYPE;
using Candidates = std::vector<Ref<WorldRaidFriendInfo>>;

// LIST has a scroll view of its own, while FIND and REQUEST share the other one. Each has its own
// marker for an empty list.
enum class TAP { LIST, FIND, REQUEST };

// Friends and guild members who are online and not in the room. Who is both is asked as a friend.
Candidates WhoCanCome()
{
    const PlayerState& player = BMUserInfo::State();
    Candidates all;
    // Friends go in first, because the check below skips a guild member whose account is already
    // listed. Such a person keeps the type Friend, which later decides the request that invites
    // him.
    for (const auto& other : BMUserInfo::GetFriendList(Relation::Friend))
        all.push_back(WorldRaidFriendInfo::Of(*other));
    // Those still waiting to be admitted to the guild are left out.
    for (const auto& member : player.GuildInfo->vecMember)
        if (member->MemberState != ToInt(BRGuildMember::EMEMBER_STATE::GUILD_WAIT_MEMBER) &&
            !FindBy(all, &WorldRaidFriendInfo::AccountID, member->AccountID))
            all.push_back(WorldRaidFriendInfo::Of(*member));
    // Filtering after both lists are joined lets one test serve both kinds. The own account is
    // named as well, because a guild's member list can contain the player himself.
    std::erase_if(all, [&](const auto& other) {
        return other->State != ToInt(BRFriendInfo::STATE::Online) ||
               player.worldRaidInfo->GetRoomUserInfoByAccountID(other->AccountID) || other->AccountID == player.AccountID;
    });
    return all;
}

// Then nobody else can come, and the host has little time left to start.
bool IsRoomFull()
{
    const WorldRaidInfo& raid = *BMUserInfo::State().worldRaidInfo;
    // With MaxUser at 4, three players give false and the fourth makes it true. The room must be
    // set, as it is read without a test.
    return raid.GetPlayerCount() >= raid.room->MaxUser;
}

} // namespace

// From the waiting room: whom to invite to the raid. New friends can be found here too. It closes once the room is full.
class PopupboxWorldRaidFriends : public PopupBoxBase {
public:
    Link<Toggle> tapFriendsBtn, tapFindBtn, tapApplyBtn;
    Link<Dropdown> sortDropdown;
    Link<SceneObject> searchObj;
    Link<InputField> searchInputField;
    Link<Button> search;
    Link<WorldRaidFriendScrollView> worldRaidFriendScrollView;
    Link<FriendScrollView> scrollView;
    Link<SceneObject> firendListObj, searchEmptyObj, acceptEmptyObj, listEmptyObj;
    Link<EmptyScrollViewUI> emptyImage;
    FIELDS_OF(PopupBoxBase, tapFriendsBtn, tapFindBtn, tapApplyBtn, sortDropdown, searchObj, searchInputField, search,
              worldRaidFriendScrollView, scrollView, firendListObj, searchEmptyObj, acceptEmptyObj, listEmptyObj, emptyImage)

protected:
    void Start() override
    {
        searching.Begin();
        OfferOrders(sortDropdown);
        sortDropdown->OnChoice().Subscribe(this, [this] { Redraw(); });
        search->OnPress().Subscribe(this, [this] { searching.Find(searchInputField->Text()); });
        // Submitting the text counts as pressing the button, so both ways run the same search.
        searchInputField->OnSubmit().Subscribe(this, [this] { search->Press(); });
        auto& session = BRNetGameServer::Instance();
        GameServer::OnUpdateFriends().Merge(GameServer::OnGetGuildInfoAck()).Subscribe(this, [this] { Redraw(); });
        // Just the next answer is awaited. The subscription stands before the request below, so
        // the answer cannot slip by unheard.
        GameServer::OnCheckServerinfo().First().Subscribe(this, [this] { Redraw(); });
        // Others have come and gone since these two were last asked.
        session.CheckServerInfoReq();
        if (BMUserInfo::IsInGuild())
            GameServer::GetGuildInfoReq();
        // The filter runs as each join notice arrives and counts the players in the shared raid
        // info, so the newcomer must already be entered there.
        MatchServer::OnJoinWorldRaidRoomNot().Where(IsRoomFull).Subscribe(this, [this] { CloseSelf(); });
        for (const auto& [toggle, tab] :
             {std::pair(tapFriendsBtn, TAP::LIST), {tapFindBtn, TAP::FIND}, {tapApplyBtn, TAP::REQUEST}})
            toggle->OnPress().Subscribe(this, [this, tab] {
                state = tab;
                // FIND and REQUEST share this view, so without this a new tab would open at the
                // place where the other one was left.
                scrollView->ScrollToStart();
                Redraw();
            });
        // Draws what is known already; the answers to the requests above draw it again.
        Redraw();
    }

private:
    void Redraw()
    {
        worldRaidFriendScrollView->Object()->Show(state == TAP::LIST);
        firendListObj->Show(state == TAP::LIST);
        scrollView->Object()->Show(state != TAP::LIST);
        searchObj->Show(state == TAP::FIND);
        sortDropdown->Object()->Show(state != TAP::FIND);

        // Both calls fill their scroll view as well as count, so this line is also what puts the
        // rows on screen. It must run on each redraw, whatever becomes of the markers.
        const bool isEmpty = (state == TAP::LIST ? ShowCandidates() : ShowOthers()) == 0;
        for (const auto& [marker, tab] :
             {std::pair(listEmptyObj, TAP::LIST), {searchEmptyObj, TAP::FIND}, {acceptEmptyObj, TAP::REQUEST}})
            marker->Show(isEmpty && state == tab);
        emptyImage->Object()->Show(isEmpty);
        if (isEmpty)
            emptyImage->PlayEffect();
    }

    std::size_t ShowCandidates()
    {
        auto candidates = WhoCanCome();
        Sort(candidates, &WorldRaidFriendInfo::UserRank);
        worldRaidFriendScrollView->SetItemList(candidates);
        return candidates.size();
    }

    std::size_t ShowOthers()
    {
        // Search results keep the order in which the search gives them, which is why Redraw hides
        // the sort dropdown on that tab.
        auto players = state == TAP::FIND ? searching.Strangers() : BMUserInfo::GetFriendList(Relation::Assept);
        if (state == TAP::REQUEST)
            Sort(players, &BRFriendInfo::Exp);
        scrollView->SetItemList(players);
        return players.size();
    }

    // Names from A on, but the highest and the latest first.
    template<class Players, class Level> void Sort(Players& players, Level level)
    {
        // The last argument asks for descending order: NAME passes false and puts A before Z,
        // another order passes true and puts rank 80 before rank 50. The level is UserRank for
        // candidates but Exp for requests, whose records carry experience from which a rank is
        // worked out.
        const PlayerOrder order = ChosenOrder(sortDropdown);
        SortPlayers(players, order, level, order != PlayerOrder::NAME);
    }

    // Start draws this tab without a press, so it has to agree with the toggle that is on when the
    // popup opens.
    TAP state = TAP::LIST;
    FriendSearch searching;
};
COMPONENT(PopupboxWorldRaidFriends)
