/*
 * Leads the player from a boss to one of its floors, and from there to the team screen. Two panels
 * take turns: the boss choice and the floor panel, which Select opens after storing the floor in
 * selectDungeonData. The step buttons, Challenge and the daily rewards all work from that field.
 * While a background run exists, a tap on a boss goes to AttendToRun instead, which collects the
 * run or offers to stop it, and the server's answer redraws the buttons and rewards.
 */
#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/dungeons/br_adventure_info.h"
#include "content/assets/asset.h"
#include "content/rows/dungeon_rows.h"
#include "content/rows/possessions/unit_info.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/dungeons.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/heroes/game_speed.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/modes/towers.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "framework/popup_args/dungeons.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/scene_args/dungeons.h"
#include "framework/scene_args/stage.h"
#include "framework/scenes/base_scene.h"
#include "framework/scenes/bm_scene.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/boss_dungeons.h"
#include "net/game_server/session.h"
#include "net/protocol/game/boss_dungeons.h"
#include "net/session/request_guard.h"
#include "screens/boss_dungeon/boss_dungeon_daily_reward.h"
#include "screens/boss_dungeon/boss_dungeon_select_ui.h"
#include "screens/boss_dungeon/boss_floors.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/cells/resource_reward_scroll_view.h"
#include "widgets/dungeons/boss_skill_info_ui.h"
#include "widgets/dungeons/contents_rank_limit_ui.h"
#include "widgets/heroes/dungeon_search_unit_canvas.h"
#include "widgets/small/quick_presses.h"

namespace {

bool IsReached(const DungeonData& floor)
{
    // With floor 7 as the highest open one, 1 to 7 are reached and 8 is not. In a group without an
    // open floor none is.
    const auto highest = HighestOpenFloor(floor.personalBossInfo->groupID);
    return highest && highest->Stage_index >= floor.Stage_index;
}

// So many floors above this one; none beyond the lowest and the highest.
Ref<const DungeonData> FloorFrom(const DungeonData& floor, std::int32_t steps)
{
    // From stage 1, a step of -1 looks for stage 0 and finds nothing, which is how callers learn
    // that they are at the end.
    return FindBy(BMContents::GetBossDungeonFloorList(floor.personalBossInfo->groupID), &DungeonData::Stage_index,
                  floor.Stage_index + steps);
}

std::vector<Ref<BRResourceInfo>> ShownRewards(const DungeonData& floor)
{
    std::vector<Ref<BRResourceInfo>> shown;
    // Fixed rewards with any isView other than 1 are left out of the list.
    for (const auto& reward : floor.FixedReward())
        if (reward->isView == 1)
            shown.push_back(reward->ToBRResourceInfo());
    return shown;
}

} // namespace

// The choice of a boss, and then of one of its floors.
class BossDungeonStageSelectSceneInit : public BaseScene {
public:
    Link<BossDungeonSelectUI> bossStageSelect;
    Link<SceneObject> bossStageInfo;
    Link<Button> upStageBtn, downStageBtn, startBtn, backBtn;
    Link<BCTMPro> currentStageText, levelText, nameTExt;
    Link<BossSkillInfoUI> bossSkillInfoUI;
    Link<Image> elementIcon, roleTypeIcon, landscape, bossPainting;
    Link<DungeonSearchUnitCanvas> searchUnitCanvas;
    std::vector<Vec3> bossPosition; // of that model, from group 1 on
    Link<ResourceRewardScrollView> rewards;
    Link<ResourceReward> ticketCount;
    Link<BossDungeonDailyRewardUI> bossDungeonDailyRewardUI;             // optional
    Link<BossDungeonDailyRewardStateBar> bossDungeonDailyRewardStateBar; // optional
    Link<ContentsRankLimitUI> rankLimitUI;
    FIELDS_OF(BaseScene, bossStageSelect, bossStageInfo, upStageBtn, downStageBtn, startBtn, backBtn, currentStageText, levelText,
              nameTExt, bossSkillInfoUI, elementIcon, roleTypeIcon, landscape, bossPainting, searchUnitCanvas, bossPosition,
              rewards, ticketCount, bossDungeonDailyRewardUI, bossDungeonDailyRewardStateBar, rankLimitUI)

protected:
    void Start() override
    {
        SetBackPressKey();
        BMUnit::SetCurrentGameSpeed(1);
        backBtn->OnPress().Subscribe(this, [this] { GoBack(); });
        // A boss opens at its highest open floor, not at its first. If there is none, Select
        // ignores the null and the choice stays on screen.
        bossStageSelect->OnSelectGroup.Subscribe(this, [this](std::int32_t group) { Select(HighestOpenFloor(group)); });
        bossStageSelect->OnSelectGroupAdventure.Subscribe(this, [this] { AttendToRun(); });
        // Both step handlers dereference selectDungeonData, which is null until a first Select has
        // gone through, so their buttons must not be pressed before that.
        QuickPresses(*upStageBtn).Subscribe(this, [this] { Select(FloorFrom(*selectDungeonData, 1)); });
        QuickPresses(*downStageBtn).Subscribe(this, [this] { Select(FloorFrom(*selectDungeonData, -1)); });
        startBtn->OnPress().Subscribe(this, [this] { Challenge(); });
        // The ticket bar asks for this, and the answer may bring a new day.
        KeepDrawn(this, [this] { ShowDailyRewards(); }, GameServer::OnCheckRefreshResourceAck());

        // The boss choice is set first as the fallback. Select then moves on to the floor panel if
        // the scene's argument names a boss floor, and otherwise leaves the choice up.
        ShowFloorPanel(false);
        Select(BMContents::GetDungeonData(BMScene::OwnArg<SABossDungeon>()->floorID));
    }

    // Back first returns from the floor panel to the boss choice; a second press leaves the scene.
    void GoBack() override { bossStageInfo->IsOn() ? ShowFloorPanel(false) : BMScene::PreScene(); }

private:
    void ShowFloorPanel(bool on)
    {
        bossStageSelect->Object()->Show(!on);
        bossStageInfo->Show(on);
    }

    // Without a floor all stays as it is.
    void Select(const Ref<const DungeonData>& floor)
    {
        // A floor without personalBossInfo is turned away as well, since FloorFrom, ShowModel and
        // ShowTerms dereference it unchecked.
        if (!floor || !floor->personalBossInfo)
            return;
        // Stored before the drawing, because ShowDailyRewards reads the field and takes no
        // parameter.
        selectDungeonData = floor;
        ShowFloorPanel(true);
        ShowFloor(*floor);
        ShowModel(*floor->personalBossInfo);
        ShowBoss(*floor);
        ShowTerms(*floor);
        ShowDailyRewards();
    }

    void ShowFloor(const DungeonData& floor)
    {
        currentStageText->SetText(floor.Stage_index);
        // Each button shows only if there is a floor on its side: on stage 1 the down button goes,
        // on the last stage the up button.
        ShowPart(downStageBtn, FloorFrom(floor, -1) != nullptr);
        ShowPart(upStageBtn, FloorFrom(floor, 1) != nullptr);
    }

    void ShowModel(const PersonalBossInfo& row)
    {
        BMAsset::LoadSprite("bigimage", "bossAtlas", fmt::format("lair_{}", row.groupID), landscape);
        BMAsset::LoadSprite("bigimage", "bossAtlas", fmt::format("figure_{}", row.groupID), bossPainting);
        // Groups count from 1 and the vector from 0, so group 3 stands at bossPosition[2]. A group
        // beyond the vector leaves the canvas where it was.
        if (row.groupID >= 1 && row.groupID <= std::ssize(bossPosition)) {
            const Vec3 place = bossPosition[row.groupID - 1];
            searchUnitCanvas->Object()->transform.SetAnchoredPosition({place.x, place.y});
        }
        // Floors of one boss share its model, so stepping between them doesn't load it again; only
        // another BossID does.
        if (searchUnitCanvas->unitID != row.BossID)
            searchUnitCanvas->InstantiateUnitSDPrefabAsync(row.BossID, {}, [this] { searchUnitCanvas->WaitAni(); });
    }

    void ShowBoss(const DungeonData& floor)
    {
        // Comes ahead of the early return, so the skills are set even where the boss has no
        // monster or unit row.
        bossSkillInfoUI->Init(floor.DungeonID());
        const auto monster = BossMonsterOf(floor);
        const auto boss = monster ? BMUnit::GetUnitInfo(monster->unit_id) : nullptr;
        if (!boss)
            return;
        BMUnit::SetUnitRoleTypeIcon(boss->RoleType, roleTypeIcon);
        BMUnit::SetUnitElementIcon(boss->ElementID, elementIcon);
        // The level belongs to the floor's monster row and the name to the unit row, so the same
        // boss can show another level on each floor.
        levelText->SetText(monster->unit_level);
        nameTExt->SetText(BMString::GetString(boss->NameID));
    }

    // A floor that is out of reach has a grey button, whose press tells why.
    void ShowTerms(const DungeonData& floor)
    {
        rewards->SetItemList(ShownRewards(floor));
        ticketCount->Init(floor.personalBossInfo->ToCostBRResource());
        rankLimitUI->Init(floor.DungeonID());
        const bool isReached = IsReached(floor);
        startBtn->Object()->Get<Image>()->SetColor(Color::Named(isReached ? "amber" : "disabled"));
        // The label is found by its object's name, so a child called "Label" has to stay under the
        // button.
        startBtn->Object()->Find("Label")->Get<Label>()->SetColor(Color::Named(isReached ? "onAmber" : "onDisabled"));
    }

    void ShowDailyRewards()
    {
        if (bossDungeonDailyRewardStateBar)
            bossDungeonDailyRewardStateBar->UpdateUI();
        // This can run before any floor is chosen, as Start hooks it up ahead of Select; hence the
        // second condition.
        if (bossDungeonDailyRewardUI && selectDungeonData)
            bossDungeonDailyRewardUI->UpdateUI(selectDungeonData->DungeonID());
    }

    void Challenge()
    {
        const std::int32_t dungeonID = selectDungeonData->DungeonID();
        // The refusal happens here, on the press. The button's colours in ShowTerms are only a
        // hint and don't block it.
        if (const BMError error = BMContents::CheckDungeonOpen(dungeonID); error != BMError::None)
            return BMPopupBox::ShowClientError(error);
        // Start reads its floor from this same argument, so a return to this scene can open on the
        // floor that was challenged.
        BMScene::OwnArg<SABossDungeon>()->floorID = dungeonID;
        BMScene::LoadScene(Ref<SAStage>::Make(SceneType::EBossDungeonTeamSetting, ContentsType::BossDungeon, dungeonID));
    }

    // A background run that has ended is collected; one that goes on may be stopped.
    void AttendToRun()
    {
        const auto run = BMUserInfo::GetAdventurePlayByMode(ContentsType::BossDungeon);
        // The run may be gone by the time of the tap, and a request on its way must not be joined
        // by a second one.
        if (!run || collecting.IsBusy())
            return;
        if (BMUserInfo::CheckEndAdventurePlayByMode(ContentsType::BossDungeon))
            return Collect(run->DungeonID);

        const auto question = Ref<PBBackGroundRepeatStop>::Make();
        question->dungeonID = run->DungeonID;
        question->repeatCount = run->RepeatCount;
        question->oneClearTimeSec = run->OnePlayTimeSec;
        question->endTime = run->EndTime;
        question->startTime = run->StartTime;
        // Stopping early sends the same request as collecting a finished run. The run is captured
        // by value because the local is gone when the player answers.
        question->repeatStopCallback.Subscribe(this, [this, run] { Collect(run->DungeonID); });
        BMPopupBox::ShowPopupBox(question);
    }

    void Collect(std::int32_t dungeonID)
    {
        // Once the run is collected, the locks and marks on the boss buttons and the daily counts
        // may all be out of date, so both are drawn again.
        const auto redraw = [this] {
            bossStageSelect->updateUI();
            ShowDailyRewards();
        };
        collecting.Send(
            this, [&] { GameServer::DungeonAdventureRewardReq(dungeonID); }, GameServer::OnDungeonAdventureRewardAck(), redraw);
    }

    // Null until the first accepted Select. It isn't cleared on the way back to the boss choice.
    Ref<const DungeonData> selectDungeonData;
    // Busy while a collect request waits for its answer; AttendToRun checks it before doing
    // anything.
    RequestGuard collecting;
};
COMPONENT(BossDungeonStageSelectSceneInit)
