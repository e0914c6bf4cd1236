/*
 * Runs the lobby as a small state machine: uiState picks the panel, and ShowPanel prepares what
 * that panel needs. The party panel lives on the link to the match server: a successful connect, a
 * change of tab, a new login and a refused join lead to a request for the room list, whose answer
 * fills the scroll view. Start subscribes to uiState and builds the parts before it sets Menu.
 * Pending joins hang on their own owner, so that turning back ends them without touching the rest.
 */
#include "base/records/account/br_resource_info.h"
#include "content/rows/dungeon_rows.h"
#include "data/player/battles/world_raid.h"
#include "data/player/modes/world_raid_info.h"
#include "data/player/player_state.h"
#include "data/rules/dungeons/dungeon_art.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/events/locks.h"
#include "data/rules/modes/world_raid.h"
#include "data/rules/modes/world_raid_rows.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/tweens.h"
#include "framework/actions/world_raid_rooms.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/scenes/base_scene.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/login.h"
#include "net/match_server/arena_rooms.h"
#include "net/match_server/raid_rooms.h"
#include "net/protocol/match/raid_rooms.h"
#include "net/session/br_net_game_server.h"
#include "net/session/br_net_match_server.h"
#include "screens/world_raid/world_raid_group_toggle.h"
#include "screens/world_raid/world_raid_party_play_room_scroll_view.h"
#include "screens/world_raid/world_raid_single_play_room_scroll_view.h"
#include "widgets/dungeons/boss_skill_info_ui.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"
#include "widgets/resources/user_resource_state_bar.h"

namespace {

constexpr double RequestPressSeconds = 1;
constexpr double SkillShakeSeconds = 0.1;
constexpr Tweens::Shaking SkillShake{.strength = {0.05f, 0.05f, 0.05f}, .vibrato = 1, .randomness = 0};

BRNetMatchServer& Match()
{
    return BRNetMatchServer::Instance();
}

} // namespace

// The lobby of the world raid: the choice between fighting alone and together, the raids to fight alone, and the rooms of others.
class WorldRaidMainSceneInit : public BaseScene {
public:
    enum class UIState { None, Menu, Single, Party };

    Link<SceneObject> playMenuObj, singlePlayObj, partyPlayObj; // one for each state but None
    Link<Button> singlePlayBtn, partyPlayBtn, backBtn;
    Link<BossSkillInfoUI> bossSkillInfoUI;
    Link<WorldRaidSinglePlayRoomScrollView> singlePlayScrollView;
    Link<SceneObject> partyPlayClose; // optional: lies over the button while party play is switched off
    Link<SceneObject> tabContentObj, tabObj;
    Link<Button> partyPlayRoomRefreshBtn, partyPlayRoomCreateBtn, pratyPlayQuickJoinBtn;
    Link<WorldRaidPartyPlayRoomScrollView> partyPlayScrollView;
    Link<SceneObject> noRooms;
    float roomInfoUpdateInterval = 1; // seconds from one list of rooms to the next
    Link<UserResourceStateBar> joinCostBar, clearCostBar;
    Link<SceneObject> bossStage;
    Link<Image> landscape;
    Link<UnitDetailSkeletonHelper> boss, bossShadow;
    FIELDS_OF(BaseScene, playMenuObj, singlePlayObj, partyPlayObj, singlePlayBtn, partyPlayBtn, backBtn, bossSkillInfoUI,
              singlePlayScrollView, partyPlayClose, tabContentObj, tabObj, partyPlayRoomRefreshBtn, partyPlayRoomCreateBtn,
              pratyPlayQuickJoinBtn, partyPlayScrollView, noRooms, roomInfoUpdateInterval, joinCostBar, clearCostBar, bossStage,
              landscape, boss, bossShadow)

    void RefreshRoomList() { MatchServer::GetWorldRaidRoomListReq(groupID.Value(), BMUserInfo::GetWorldRaidClearInfo()); }

protected:
    // Whoever comes here has left his room.
    void Created() override { BMUserInfo::State().worldRaidInfo->Clear(); }

    void Start() override
    {
        SetBackPressKey({.duringTutorial = true});
        backBtn->OnPress().Subscribe(this, [this] { GoBack(); });
        uiState.Subscribe(this, [this](UIState state) { ShowPanel(state); });
        InitMenu();
        InitSinglePlay();
        InitTabs();
        InitPartyPlay();
        InitCostBars();
        uiState.Set(UIState::Menu);
    }

    void Update() override
    {
        if (uiState.Value() != UIState::Party)
            return;
        // The link can drop or return while the panel is open, so the buttons are set anew on each
        // update.
        const bool isConnected = IsConnectedToWorldRaid();
        // After a list arrives, refreshHold keeps this button unusable for roomInfoUpdateInterval
        // seconds, even while connected.
        partyPlayRoomRefreshBtn->SetUsable(isConnected && !refreshHold.IsActive());
        partyPlayRoomCreateBtn->SetUsable(isConnected);
        pratyPlayQuickJoinBtn->SetUsable(isConnected);
        // Closed tabs are passed over: Init made them unusable, and this call would unlock them.
        for (const auto& tab : tabButtons)
            if (tab->IsOpen())
                tab->toggle->SetUsable(isConnected);
    }

    void GoBack() override
    {
        // Ended first, so that a join still waiting for costs or an answer doesn't pull the player
        // into a room after he turned back.
        joining.EndAll();
        if (uiState.Value() == UIState::Single || uiState.Value() == UIState::Party)
            return uiState.Set(UIState::Menu);
        if (uiState.Value() == UIState::None)
            return;
        // The link outlives a return to the menu and is cut here, when the scene is left for the
        // previous one.
        Match().Disconnect();
        BMScene::PreScene();
    }

private:
    void InitMenu()
    {
        singlePlayBtn->OnPress().Subscribe(this, [this] { uiState.Set(UIState::Single); });
        partyPlayBtn->OnPress().Subscribe(this, [this] {
            const auto groups = BMContents::GetWorldRaidGroupList();
            // Only the first group of the list is asked, and an empty list counts as closed.
            if (groups.empty() || !BMUserInfo::CheckWorldRaidPartyDungeonOpen(groups.front()))
                return BMPopupBox::ShowClientError(BMError::Error_WorldRaidClearFirstSingleDungeon);
            uiState.Set(UIState::Party);
        });
        const bool isSwitchedOff = BMEvent::CheckSystemFunctionOff(SystemFunction::RaidsTogether);
        partyPlayBtn->SetUsable(!isSwitchedOff);
        ShowPart(partyPlayClose, isSwitchedOff);
    }

    void InitSinglePlay()
    {
        // Subscribed before the list is filled and before the panel can open, because
        // OpenNextPlayDungeon unfolds a raid by code and its focus has to reach ShowBoss too.
        singlePlayScrollView->OnFocusItem().Subscribe(this, [this](const auto& raid) {
            ShowBoss(raid->DungeonInfo());
            const auto panel = bossSkillInfoUI->Object();
            bossSkillInfoUI->Init(raid->DungeonInfo().DungeonID());
            panel->Show(true);
            // Quick changes of focus would otherwise run one shake over another on the same panel.
            Tween::KillAllOn(panel.Get());
            Tweens::ShakeScale(panel, SkillShake, SkillShakeSeconds);
        });
        singlePlayScrollView->SetItemList(BMContents::GetWorldRaidSinglePlayDungeonList());
    }

    void InitTabs()
    {
        tabObj->Show(false);
        auto groups = BMContents::GetWorldRaidGroupList();
        // AllGroups goes in front, so the list of tabs is never empty and front() below is the tab
        // for all groups.
        groups.insert(groups.begin(), WorldRaidGroupToggle::AllGroups);
        for (const std::int32_t group : groups) {
            const auto tab = tabObj->Copy(tabContentObj)->Get<WorldRaidParytPlayGroupTabUI>();
            tab->Object()->Show(true);
            tab->Init(group);
            tab->OnClick().Subscribe(this, [this](std::int32_t chosen) { groupID.Set(chosen); });
            tabButtons.push_back(tab);
        }
        tabButtons.front()->toggle->SetOn(true);
    }

    void InitPartyPlay()
    {
        groupID.Skip(1).Subscribe(this, [this] {
            // A group chosen outside the party panel asks for nothing, because ShowPanel takes the
            // same two steps on entering.
            if (uiState.Value() != UIState::Party)
                return;
            ShowBossOfRooms();
            RefreshRoomList();
        });
        // ThrottleFirst lets the first press through and drops the others for 1 second, which
        // holds off double presses while no answer has started refreshHold yet.
        partyPlayRoomRefreshBtn->OnPress().ThrottleFirst(RequestPressSeconds).Subscribe(this, [this] { RefreshRoomList(); });
        partyPlayRoomCreateBtn->OnPress().Subscribe(this, [] { BMPopupBox::ShowPopupBox("PopupboxWorldRaidCreateRoom"_popup); });
        pratyPlayQuickJoinBtn->OnPress().Subscribe(this, [this] { JoinQuickly(); });

        // The panel's calls of ConnectToWorldRaid don't ask for the list themselves; it is
        // requested here once the connect reports 0.
        MatchServer::OnConnnectServer().Where([](std::int32_t error) { return error == 0; }).Subscribe(this, [this] {
            RefreshRoomList();
        });
        MatchServer::OnGetWorldRaidRoomListAck().Subscribe(this, [this](const auto& rooms) {
            partyPlayScrollView->SetItemList(rooms);
            noRooms->Show(rooms.empty());
            // A new timer replaces the old one with each list, so the hold counts from the latest
            // arrival. The empty handler is enough, as only IsActive is read.
            refreshHold = Timer(roomInfoUpdateInterval).Subscribe(this, [] {});
        });
        partyPlayScrollView->OnItemSelect().Subscribe(this, [this](const auto& row) {
            // The list may also hold rooms of groups that are closed to the player; they are shown
            // locked and turned away here.
            if (!BMUserInfo::CheckWorldRaidPartyDungeonOpen(row->room->GroupID))
                return BMPopupBox::ShowClientError(BMError::Error_WorldRaidClearPreviousDungeon);
            Join(row->room->GroupID, row->room->RoomIndex);
        });
        Match().OnLinkLost().Subscribe(this, [this] { Reconnect(); });
        // A login while the party panel is open either refreshes the list or restores the link
        // first, depending on whether the link survived.
        GameServer::OnLogin().Where([](std::int32_t error) { return error == 0; }).Subscribe(this, [this] {
            if (uiState.Value() == UIState::Party)
                IsConnectedToWorldRaid() ? RefreshRoomList() : ConnectToWorldRaid(this);
        });
    }

    void InitCostBars()
    {
        // Both bars are set up from the first group's costs; without groups they are left as they
        // are.
        const auto groups = BMContents::GetWorldRaidGroupList();
        if (groups.empty())
            return;
        joinCostBar->Init(BMContents::GetWorldRaidDungeonJoinCost(groups.front()));
        clearCostBar->Init(BMContents::GetWorldRaidDungeonClearCost(groups.front(), BMContents::RaidAlone));
    }

    void ShowPanel(UIState state)
    {
        playMenuObj->Show(state == UIState::Menu);
        singlePlayObj->Show(state == UIState::Single);
        partyPlayObj->Show(state == UIState::Party);
        bossStage->Show(state == UIState::Single || state == UIState::Party);
        if (state == UIState::Single)
            singlePlayScrollView->OpenNextPlayDungeon();
        if (state != UIState::Party)
            return;
        ShowBossOfRooms();
        // Either way a list follows: at once over a working link, or through OnConnnectServer
        // after a successful connect.
        IsConnectedToWorldRaid() ? RefreshRoomList() : ConnectToWorldRaid(this);
    }

    // That of the chosen group, or the strongest that the player may meet in company.
    void ShowBossOfRooms()
    {
        const bool isAnyGroup = groupID.Value() == WorldRaidGroupToggle::AllGroups;
        // Group 3 gives 3; AllGroups (-1) gives the player's highest playable group. If no raid is
        // found for the result, the boss shown before stays.
        const std::int32_t group = isAnyGroup ? BMUserInfo::GetWorldRaidPlayblePartyHighestGroupID() : groupID.Value();
        if (const auto dungeon = BMContents::GetWorldRaidSinglePlayDungeonInfo(group))
            ShowBoss(*dungeon);
    }

    void ShowBoss(const DungeonData& dungeon)
    {
        landscape->SetSpriteWhenLoaded(BMContents::GetMapPainting(dungeon.DungeonID()));
        const std::int32_t bossID = dungeon.worldRaidDungeonList->BossID;
        // The same animation is set twice, once as the body and once as its shadow, so both have
        // to change together.
        boss->SetUnitAnimation(bossID, UnitDetailSpineAniType::BasicWait, /*shadow=*/false);
        bossShadow->SetUnitAnimation(bossID, UnitDetailSpineAniType::BasicWait, /*shadow=*/true);
    }

    // After an attempt that has failed, the player decides. A new login opens the panel anew by itself.
    void Reconnect()
    {
        // A link lost outside the party panel isn't renewed here; ShowPanel connects on the way
        // in.
        if (uiState.Value() == UIState::Party && Match().isConnectServer && BRNetGameServer::Instance().IsRealConnectServer())
            ConnectToWorldRaid(this);
    }

    void JoinQuickly()
    {
        const std::int32_t group = BMUserInfo::GetWorldRaidPlayblePartyHighestGroupID();
        // -1 means that no party raid is open yet, so there is no group to take costs from.
        if (group == -1)
            return BMPopupBox::ShowClientError(BMError::Error_WorldRaidClearFirstSingleDungeon);
        Join(group, AnyWorldRaidRoom);
    }

    // Who isn't let in sees which rooms are left: that one was full or gone. The list may be older than the link, which a press
    // then makes anew.
    void Join(std::int32_t group, std::int64_t room)
    {
        // The join isn't taken up again after connecting: the fresh list arrives and the player
        // presses once more.
        if (!IsConnectedToWorldRaid())
            return ConnectToWorldRaid(this);
        // Both steps belong to joining rather than to the scene, which is what lets GoBack end
        // them. The room index is copied into the callbacks, so a row that is refilled meanwhile
        // doesn't change the target.
        WithWorldRaidRoomCosts(group, &joining, [this, room] {
            EnterWorldRaidRoom(&joining, [room] { JoinWorldRaidRoom(room); }, [this] { RefreshRoomList(); });
        });
    }

    Reactive<UIState> uiState{UIState::None};
    Reactive<std::int32_t> groupID{WorldRaidGroupToggle::AllGroups};
    std::vector<Link<WorldRaidParytPlayGroupTabUI>> tabButtons;
    Owner joining;    // ends when the player turns back
    Slot refreshHold; // runs while the list is too new to be asked for again
};
COMPONENT(WorldRaidMainSceneInit)
