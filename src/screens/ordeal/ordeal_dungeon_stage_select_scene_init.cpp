/*
 * Runs the screen of the ordeal towers. Choosing a tower leads to EnterGroup, which loads its
 * floors, finds the playable one and sends the pager there; when the pager comes to rest,
 * PageTurned picks the floor and ShowFloor draws it. Server answers lead to Redraw, which works
 * out the playable floor again but keeps the one on show. The tower and the last floor seen in
 * each are kept in the scene's argument, so that the screen can be resumed. The floor methods need
 * EnterGroup to have succeeded first.
 */
#include "base/enums/bm_error.h"
#include "content/assets/asset.h"
#include "content/rows/dungeon_rows.h"
#include "content/tables/constants.h"
#include "content/tables/row_search.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/dungeons.h"
#include "data/player/br_local_data.h"
#include "data/player/possessions/resources.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/heroes/looks/hero_groups.h"
#include "data/rules/modes/tower_climbs.h"
#include "data/rules/modes/towers.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/tweens.h"
#include "framework/actions/doors.h"
#include "framework/popup_args/dialogs.h"
#include "framework/popup_args/towers.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/purchase_popups.h"
#include "framework/scene_args/dungeons.h"
#include "framework/scene_args/stage.h"
#include "framework/scenes/base_scene.h"
#include "framework/scenes/bm_scene.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/purchases.h"
#include "net/game_server/server_info.h"
#include "net/game_server/towers.h"
#include "net/protocol/game/merchant.h"
#include "net/protocol/game/towers.h"
#include "net/session/request_guard.h"
#include "screens/ordeal/ordeal_dungeon_select_ui.h"
#include "screens/ordeal/ordeal_dungeon_stair_animation.h"
#include "screens/ordeal/ordeal_floor_panel.h"
#include "screens/ordeal/ordeal_ticket.h"
#include "screens/ordeal/tower_scroll_view.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/dungeons/contents_rank_limit_ui.h"

namespace {

using BMContents::OrdealFloorState;
using BMUnit::AllGroups;

constexpr std::int32_t WaitRewardQuestionText = 12530;
constexpr std::int32_t FloorsClimbedOnEntering = 3;
// The pager must rest this long before a page counts as turned.
constexpr double PageRestSeconds = 0.2;
// Local heights: the notice starts at the first and drops to the second.
constexpr float NoticeFromY = 469, NoticeY = 256;
constexpr double NoticeSeconds = 0.3;

void OfferTickets()
{
    // If the direct purchase can't be shown, the player is at least told what is missing.
    if (!BMPopupBox::ShowDirectBuyGoods(*OrdealTicket(), {.countControllAble = true}))
        BMPopupBox::ShowClientError(BMError::NotEnoughOrdealDungeonJoinCost);
}

// The first also stands for the tower of all groups.
void ShowOnlyThatOf(std::int32_t group, const std::vector<Link<SceneObject>>& pictures)
{
    // A group below 0 is taken as 0. Group 2 shows the third picture and hides the others.
    for (std::int32_t i = 0; i < std::ssize(pictures); ++i)
        pictures[i]->Show(i == std::max(group, 0));
}

} // namespace

// The ordeal towers. It has two faces: the list of the towers, and the floors of one.
class OrdealDungeonStageSelectSceneInit : public BaseScene {
public:
    Link<OrdealDungeonSelectUI> groupSelect;
    Link<SceneObject> stageInfo;
    std::vector<Link<SceneObject>> backImage, cloudImage; // by group
    Link<SceneObject> groupPlayCountBack;
    Link<BCTMPro> groupPlayCount, groupName;
    Link<OrdealFloorPanel> floorPanel;
    Link<SceneObject> waitRewardObj, seasonWindow; // only the tower of all groups has these
    Link<ResourceReward> ticketCount;
    Link<Button> monsterInfo, WaitRewardBtn, upBtn, downBtn, backBtn, startBtn, clearBtn, moveBtn, storeBtn;
    Link<BCTMPro> upStageText, downStageText;
    Link<SceneObject> stageNotice; // drops in on each floor
    Link<OrdealDungeonStairAnimation> stairAnimation;
    Link<TowerScrollView> towerScrollView;
    Link<ContentsRankLimitUI> rankLimitUI;
    FIELDS_OF(BaseScene, groupSelect, stageInfo, backImage, cloudImage, groupPlayCountBack, groupPlayCount, groupName, floorPanel,
              waitRewardObj, seasonWindow, ticketCount, monsterInfo, WaitRewardBtn, upBtn, downBtn, backBtn, startBtn, clearBtn,
              moveBtn, storeBtn, upStageText, downStageText, stageNotice, stairAnimation, towerScrollView, rankLimitUI)

protected:
    void Start() override
    {
        SetBackPressKey();
        ShowFace(/*ofFloors=*/false);
        WireButtons();
        groupSelect->OnSelectGroup().Subscribe(this, [this](std::int32_t group) { EnterGroup(group); });
        // Pairwise gives the page before and the page now, and Debounce lets through only the last
        // pair of a quick run. Going 3, 4, 5 without a rest yields 4 and 5, which is enough to
        // tell the direction.
        towerScrollView->CurrentPage.Pairwise()
            .Debounce(PageRestSeconds)
            .Subscribe(this,
                       [this](const std::pair<std::int32_t, std::int32_t>& pages) { PageTurned(pages.first, pages.second); });
        // These answers can change tickets, counts or cleared floors, so they share one redraw.
        KeepDrawn(
            this, [this] { Redraw(); }, GameServer::OnGetOrdealTowerWaitRewardAck(), GameServer::OnBuyShopGoodsAck(),
            GameServer::OnGetOrdealTowerClearRewardAck(), GameServer::OnCheckServerinfo());
        // Comes last, since it may enter a tower and set the pager moving, and the subscriptions
        // above have to be in place by then.
        ResumeGroup();
    }

    void GoBack() override
    {
        // With a single tower there is no list worth going back to, so this leaves the scene, as
        // it does from the list.
        if (!stageInfo->IsOn() || groupSelect->CheckOneGroup())
            return BMScene::PreScene();
        // Forgets the tower, or ResumeGroup would open it again at the next visit. The floors in
        // lastFloors stay.
        Own()->group.reset();
        selectGroup = AllGroups;
        towerScrollView->towerPainting(selectGroup);
        ShowOnlyThatOf(selectGroup, backImage);
        ShowFace(/*ofFloors=*/false);
    }

private:
    // What must survive leaving the scene goes here and not into the fields below.
    static Ref<SAOrdealTowers> Own() { return BMScene::OwnArg<SAOrdealTowers>(); }

    void WireButtons()
    {
        backBtn->OnPress().Subscribe(this, [this] { GoBack(); });
        monsterInfo->OnPress().Subscribe(this, [this] { ShowMonsters(); });
        // selectDungeon is read at the press: while the buttons are being wired, it is still null.
        upBtn->OnPress().Subscribe(this, [this] { towerScrollView->SkipMove(selectDungeon->Stage_index + 1); });
        downBtn->OnPress().Subscribe(this, [this] { towerScrollView->SkipMove(selectDungeon->Stage_index - 1); });
        moveBtn->OnPress().Subscribe(this, [this] { towerScrollView->SkipMove(PlayableFloor()->Stage_index); });
        startBtn->OnPress().Subscribe(this, [this] { Launch(); });
        WaitRewardBtn->OnPress().Subscribe(this, [this] { AskForWaitReward(); });
        // Shares its guard with the waiting reward, so the two requests are held back together.
        clearBtn->OnPress().Subscribe(
            this, [this] { rewardRequest.Send([&] { GameServer::GetOrdealTowerClearRewardReq(selectDungeon->DungeonID()); }); });
        storeBtn->OnPress().Subscribe(this, [this] { AskForShop(); });
    }

    void AskForShop()
    {
        doors.To(Ref<SAOrdealShop>::Make(selectGroup), [] { GameServer::GetOrdealTowerShopInfoReq(); });
    }

    void ShowFace(bool ofFloors)
    {
        groupSelect->Object()->Show(!ofFloors);
        stageInfo->Show(ofFloors);
        stageNotice->Show(false);
    }

    // After the team screen or a battle, and where there is no choice.
    void ResumeGroup()
    {
        const auto& offered = groupSelect->Offered();
        const auto left = Own()->group;
        // One tower is entered without asking. Otherwise the remembered one must still be on
        // offer, as it may have closed since; if not, the list stays.
        if (groupSelect->CheckOneGroup())
            EnterGroup(offered.front());
        else if (left && std::ranges::count(offered, *left) > 0)
            EnterGroup(*left);
    }

    void EnterGroup(std::int32_t group)
    {
        // Fetched into a local first: a tower without floors changes nothing, and dungeonList is
        // never replaced by an empty list.
        auto floors = BMContents::GetOrdealDungeonStageList(group);
        if (floors.empty())
            return;
        dungeonList = std::move(floors);
        const auto own = Own();
        own->group = selectGroup = group;
        ShowFace(/*ofFloors=*/true);
        ShowGroup();

        // The order matters: PlayableFloor looks for this ID in the dungeonList set above.
        playAbleDungeon = BMContents::GetPlayableOrdealFloor(group);
        selectDungeon = PlayableFloor();
        // Points into lastFloors, which ShowFloor overwrites, so it is used before Redraw.
        const std::int32_t* lastShown = own->lastFloors.Find(group);
        // The pager starts below its goal, so that the player sees it climb. A last floor of 7
        // gives 6. Without one, a playable floor 10 gives 7, and floor 2 gives 0 instead of -1.
        towerScrollView->InitPage(std::max(0, lastShown ? *lastShown - 1 : selectDungeon->Stage_index - FloorsClimbedOnEntering));
        towerScrollView->towerPainting(group);
        towerScrollView->SkipMove(selectDungeon->Stage_index);
        Redraw();
        // The pager does not turn when it stands at that floor already.
        stageNotice->Show(!towerScrollView->IsOnItsWay());
    }

    void ShowGroup()
    {
        groupName->ShowText(BMUnit::GetGroupTitle(selectGroup));
        if (const auto color = BMUnit::GetGroupColor(selectGroup))
            groupName->SetColor(*color);
        ShowOnlyThatOf(selectGroup, backImage);
        ShowOnlyThatOf(selectGroup, cloudImage);
        BMAsset::LoadSprite("scenes/ordeal", "champions", fmt::format("champion{}", selectGroup),
                            stairAnimation->monster->Find("Figure")->Get<Image>());
        seasonWindow->Show(selectGroup == AllGroups);
        waitRewardObj->Show(selectGroup == AllGroups);
    }

    void Redraw()
    {
        // An answer may arrive while the list is shown, when there may be no floor to draw yet.
        if (!stageInfo->IsOn())
            return;
        ticketCount->Init(OrdealTicket());
        const std::int32_t dailyLimit = BMResource::GetOrdealTowerGroupDailyLimit(selectGroup);
        // A limit of 0 or less hides the counter.
        groupPlayCountBack->Show(dailyLimit > 0);
        groupPlayCount->SetText(BMUserInfo::GetOrdealTowerPlayCount(selectGroup), dailyLimit);
        // If the playable floor has moved from 5 to 6, floor 5 stays on show and moveBtn takes the
        // place of its start and clear buttons.
        playAbleDungeon = BMContents::GetPlayableOrdealFloor(selectGroup);
        ShowFloor();
    }

    // Finds a floor by its number, not its ID. The result is null where the tower has no such
    // floor, as above the top.
    Ref<const DungeonData> FloorAt(std::int32_t index) const
    {
        return FindFirst(dungeonList, [index](const DungeonData& floor) { return floor.Stage_index == index; });
    }

    // Where an event has closed it, the lowest that is open.
    Ref<const DungeonData> PlayableFloor() const
    {
        const auto floor = FindFirst(dungeonList, [this](const DungeonData& one) { return one.DungeonID() == playAbleDungeon; });
        // Relies on dungeonList not being empty, which EnterGroup sees to, and on its lowest floor
        // coming first.
        return floor ? floor : dungeonList.front();
    }

    // Floors that the pager only passes are not shown.
    void PageTurned(std::int32_t from, std::int32_t to)
    {
        if (!stageInfo->IsOn() || towerScrollView->IsOnItsWay())
            return;
        PlayAnimationStair(from < to);
        // A page without a floor leaves the former selection in place.
        if (const auto floor = FloorAt(to)) {
            selectDungeon = floor;
            ShowFloor();
        }
    }

    void PlayAnimationStair(bool up)
    {
        up ? stairAnimation->MoveUp() : stairAnimation->MoveDown();
        stageNotice->Show(true);
        // A drop still running from the turn before would go on moving the notice, so it is
        // stopped before the new start is set.
        Tween::KillAllOn(stageNotice.Get());
        const Vec3 place = stageNotice->transform.LocalPosition();
        stageNotice->transform.SetLocalPosition({place.x, NoticeFromY, place.z});
        // The notice waits 0.3 seconds at the top and then falls for 0.3, so it is in place after
        // 0.6.
        Tweens::MoveY(stageNotice, NoticeY, NoticeSeconds, Tweens::Space::Local).SetDelay(NoticeSeconds);
    }

    void ShowFloor()
    {
        const DungeonData& floor = *selectDungeon;
        // Noted at each drawing, so that EnterGroup can start from here next time.
        Own()->lastFloors.Set(selectGroup, floor.Stage_index);
        floorPanel->Show(floor);
        // The way down follows the floor's own predecessor, the way up the next number in this
        // tower. Where either is missing, its button is hidden.
        ShowWayTo(BMContents::GetDungeonData(floor.PreDungeonID()), downBtn, downStageText);
        ShowWayTo(FloorAt(floor.Stage_index + 1), upBtn, upStageText);

        const OrdealFloorState state = BMContents::GetOrdealFloorState(floor.DungeonID());
        const bool isPlayable = floor.DungeonID() == playAbleDungeon;
        // A playable floor shows startBtn if not cleared, or clearBtn if its reward is waiting;
        // any other floor shows moveBtn. WaitRewardBtn is grey except on a playable floor with no
        // reward waiting. Grey is only its look: a press still gets the reason from
        // AskForWaitReward.
        const bool mayWait = isPlayable && state != OrdealFloorState::RewardWaiting;
        WaitRewardBtn->Object()->Get<Image>()->SetMaterial(mayWait ? nullptr : BRLocalData::grayScale());
        startBtn->Object()->Show(isPlayable && state == OrdealFloorState::NotCleared);
        clearBtn->Object()->Show(isPlayable && state == OrdealFloorState::RewardWaiting);
        moveBtn->Object()->Show(!isPlayable);
        rankLimitUI->Init(floor.DungeonID());
    }

    static void ShowWayTo(const Ref<const DungeonData>& floor, Link<Button> button, Link<BCTMPro> label)
    {
        button->Object()->Show(bool(floor));
        if (floor)
            label->SetText(floor->Stage_index);
    }

    void ShowMonsters()
    {
        const auto monsters = Ref<PBOrdealDungeonMonsterInfo>::Make();
        monsters->dungeonData = selectDungeon;
        BMPopupBox::ShowPopupBox(monsters);
    }

    void Launch()
    {
        const BMError refusal = BMContents::CheckDungeonOpen(selectDungeon);
        // Singled out before the general refusal, because a lack of tickets can be mended by
        // buying some.
        if (refusal == BMError::NotEnoughOrdealDungeonJoinCost)
            return OfferTickets();
        if (refusal != BMError::None)
            return BMPopupBox::ShowClientError(refusal);
        BMScene::LoadScene(
            Ref<SAStage>::Make(SceneType::EOrdealDungeonTeamSetting, ContentsType::OrdealTower, selectDungeon->DungeonID()));
    }

    void AskForWaitReward()
    {
        // The first check that fails decides the answer. A request under way ends it silently,
        // then come the tickets, then the floor: one must be chosen, it must be the playable one,
        // and its clear reward must have been collected.
        if (rewardRequest.IsBusy())
            return;
        if (!BMUserInfo::CompareResourceValue(*OrdealTicket()))
            return OfferTickets();
        if (!selectDungeon || selectDungeon->DungeonID() == 0)
            return BMPopupBox::ShowClientError(BMError::Error_SelectOrdealDugenonStage);
        if (selectDungeon->DungeonID() != playAbleDungeon)
            return BMPopupBox::ShowClientError(BMError::Error_WaitRewardNotOngoingOrdealDungeon);
        if (BMContents::GetOrdealFloorState(playAbleDungeon) == OrdealFloorState::RewardWaiting)
            return BMPopupBox::ShowClientError(BMError::Error_GetWaitRewardAfterReceiveClearReward);
        const auto question = Ref<PBCostYesNo>::Make();
        question->strDesc = BMString::GetString(WaitRewardQuestionText, selectDungeon->Stage_index);
        question->cost = OrdealTicket();
        // The request names no floor, so the checks above have to make sure that the floor in the
        // question is the playable one. The guard is asked again here, as time has passed since
        // the press.
        question->subjectYes.Subscribe(this, [this] { rewardRequest.Send([&] { GameServer::GetOrdealTowerWaitRewardReq(); }); });
        BMPopupBox::ShowPopupBox(question);
    }

    // AllGroups both while the list is shown and in the tower of all groups. Which face is up is
    // told by stageInfo alone.
    std::int32_t selectGroup = AllGroups;
    Rows<DungeonData> dungeonList; // its floors
    // Null until a tower has been entered. Going back to the list doesn't clear it.
    Ref<const DungeonData> selectDungeon;
    // An ID, not a floor number, to be compared with DungeonID().
    std::int32_t playAbleDungeon = 0;
    RequestGuard rewardRequest;
    Doors doors;
};
COMPONENT(OrdealDungeonStageSelectSceneInit)
