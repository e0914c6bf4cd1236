/*
 * Draws the state of a dimension gap run and offers to start, reset or auto clear it. A redraw
 * goes from the run's record through UpdateUI and UpdateScroll to the list's selection, and the id
 * published there starts the coroutine that builds the monsters. The monsters therefore follow the
 * selection and are not drawn by UpdateUI itself. Reset and auto clear send through one request
 * guard, and while it is busy the three buttons ignore presses.
 */
#include "base/enums/bm_error.h"
#include "base/record_lists.h"
#include "base/records/dungeons/br_dimension_gap_play.h"
#include "battle/scene/bars/unit_info_ui.h"
#include "content/rows/dimension_gap_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/dimension_gap.h"
#include "data/player/br_local_data.h"
#include "data/player/modes/user_dimension_gap_info.h"
#include "data/player/player_state.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/events/locks.h"
#include "data/rules/heroes/looks/objects.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/modes/special_modes.h"
#include "engine/core/share.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/skeleton_graphic.h"
#include "framework/popup_args/dimension_gap.h"
#include "framework/popup_args/yes_no.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"
#include "framework/scene_args/stage.h"
#include "framework/scenes/base_scene.h"
#include "framework/scenes/bm_scene.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/dimension_gap.h"
#include "net/game_server/missions.h"
#include "net/protocol/game/dimension_gap.h"
#include "net/session/request_guard.h"
#include "screens/dimension_gap/dimension_gap_dungeon_list_scroll_view.h"
#include "screens/dimension_gap/gap_display.h"
#include "screens/dimension_gap/mission_touches.h"
#include "widgets/dungeons/dimension_gap_score_ui.h"
#include "widgets/heroes/dungeon_search_unit_canvas.h"
#include "widgets/missions/mission_reward_icon_ui.h"

namespace {

constexpr std::int32_t ResetQuestionText = 1050;
constexpr std::int32_t AllClearText = 10637;
constexpr std::int32_t NoResultThisWeekText = 34839;
constexpr std::int32_t AutoClearQuestionText = 34840;

constexpr std::int32_t AutoClearEnd = 1;

constexpr Vec2 FigurePlace{100, 100};
constexpr Vec2 BarPlace{12, 272};
constexpr float BarScale = 1.25f;

const UserDimensionGapInfo& GapRun()
{
    return *BMUserInfo::State().dimensionInfo;
}

// None while the run stands at no stage of its group.
Ref<const DungeonData> CurrentStage()
{
    return FindBy(BMContents::GetCurrentDimensionGapInfoList(), &DungeonData::dungeon_ID, GapRun().DungeonID);
}

} // namespace

// Where the day's run through the dimension gap stands: its score, its stages, and the monsters that bar the way.
class DungeonDimensionGapStageSelectSceneInit : public BaseScene {
public:
    Link<BCTMPro> highstScoreText;
    Link<GradeText> currentGrade;
    Link<Button> dimentionResetBtn, dimentionAutoBtn, dimentionStartBtn;
    Link<Button> dimentionRankBtn; // the gap has no ranking, so it does nothing
    Link<Button> backSceneBtn;
    Link<SceneObject> warningText; // a daily reward is pending
    Link<DimensionGapDungeonListScrollView> scrollView;
    Link<DimensionGapScoreUI> scoreUI;
    Link<SceneObject> UnitRootParent, UnitRootParentReflection;
    Link<SceneObject> slainMark; // is copied to where a monster has fallen
    Link<MissionRewardIconUI> mission1, mission2, mission3;
    FIELDS_OF(BaseScene, highstScoreText, currentGrade, dimentionResetBtn, dimentionAutoBtn, dimentionStartBtn, dimentionRankBtn,
              backSceneBtn, warningText, scrollView, scoreUI, UnitRootParent, UnitRootParentReflection, slainMark, mission1,
              mission2, mission3)

protected:
    void Start() override
    {
        WireButtons();
        GameServer::OnUpdateMissions().Subscribe(this, [this] { UpdateMission(); });
        // The build is a coroutine that spans several loads, so its run is kept in a member and a
        // new selection puts its own run in that place.
        scrollView->SelectDungeonAsObservable().Subscribe(this, [this](std::int32_t id) { building = Run(UpdateMonster(id)); });
        scoreUI->FollowDailyScore();
        for (const auto& mission : {mission1, mission2, mission3})
            WireMissionTouches(*mission);

        // The selection is subscribed to above, so an id published by a redraw already finds its
        // listener.
        KeepDrawn(
            this, [this] { UpdateUI(); }, GameServer::OnDimensionGapStageInit(), GameServer::OnGetDimensionGapScoreReward(),
            GameServer::OnSelectDimensionGapGroupAck());
        // Without a group there are no missions to show, so the player is asked to choose one. The
        // reply to that choice is among the streams that redraw the screen.
        if (GapRun().GroupID == -1)
            BMPopupBox::ShowPopupBox("PopupboxDimensionGapGroupSelect"_popup);
    }

private:
    void WireButtons()
    {
        backSceneBtn->OnPress().Subscribe(this, [] { BMScene::PreScene(); });
        SetBackPressKey();
        // While the run changes its stage, each of them would mean another one than the player sees.
        const auto isStill = [this] { return !request.IsBusy(); };
        dimentionResetBtn->OnPress().Where(isStill).Subscribe(this, [this] {
            BMPopupBox::ShowQuestion(BMString::GetString(ResetQuestionText), this, [this] { SendReset(); })->isYesALoss = true;
        });
        ShowPart(dimentionAutoBtn, !BMEvent::CheckSystemFunctionOff(SystemFunction::DimensionGapAutoClear));
        dimentionAutoBtn->OnPress().Where(isStill).Subscribe(this, [this] { OfferAutoClear(); });
        dimentionStartBtn->OnPress().Where(isStill).Subscribe(this, OpenTeamScreen);
    }

    // The run's record doesn't carry the week's best score; the week's result does.
    void UpdateUI()
    {
        const auto& run = GapRun();
        const auto week = BMUserInfo::GetDimensionGapPlay(run.GroupID);
        // A pending daily reward takes away start and reset and shows the warning instead. The
        // auto clear button is left as it is.
        ShowPart(dimentionStartBtn, !run.HasDailyReward);
        ShowPart(dimentionResetBtn, !run.HasDailyReward);
        warningText->Show(run.HasDailyReward);
        ShowGroupGrade(*currentGrade, run.GroupID);
        // Without a result for the week, 0 is compared. With a record of 0 and a week's score of
        // 1200, the text shows 1200.
        highstScoreText->SetText(std::max(run.WeeklyBestScore, week ? week->AccumulateScore : 0));
        // Grey is only a sign that the week has no result yet. The button still takes presses, and
        // OfferAutoClear answers them with a toast.
        dimentionAutoBtn->Object()->Get<Image>()->SetMaterial(week ? nullptr : BRLocalData::grayScale());
        UpdateMission();
        UpdateScroll();
    }

    // Called by UpdateUI and also by mission updates alone, so it looks up the group itself each
    // time.
    void UpdateMission()
    {
        const auto group = BMContents::GetDimensionGapInfoExcel(GapRun().GroupID);
        for (const auto& mission : {mission1, mission2, mission3})
            ShowPart(mission, bool(group));
        // The icons were hidden just above when there is no group, and there are no mission ids to
        // fill them with.
        if (!group)
            return;
        mission1->InitMission(group->DailyMission_1);
        mission2->InitMission(group->DailyMission_2);
        mission3->InitMission(group->DailyMission_3);
    }

    // The order matters: clearIndex is handed to the markers during the filling, and the selection
    // walks the markers that the filling made. When the run stands at no stage, the list and the
    // monsters stay as they were.
    void UpdateScroll()
    {
        const auto current = CurrentStage();
        if (!current)
            return;
        scrollView->clearIndex = current->Stage_index;
        scrollView->SetItemList(BMContents::GetCurrentDimensionGapInfoList());
        scrollView->SelectDungeon(current->dungeon_ID);
    }

    // Builds the stage's monsters one by one, then their reflections. Each co_await lets frames
    // pass, so another selection can arrive while this is still half done.
    Sequence UpdateMonster(std::int32_t dungeonID)
    {
        // The list's selection holds -1 until a stage has been chosen, and there is nothing to
        // build for it.
        if (dungeonID == -1)
            co_return;
        // The exchange empties the member before the old objects are destroyed, so from here on it
        // lists only what this build adds.
        for (const auto& object : std::exchange(monsterObjectList, {}))
            object->Destroy();

        const auto monsters = BMUserInfo::GetDimensionGapMonsterListNewInfo(dungeonID);
        for (const auto& monster : monsters) {
            const auto figure = AddFigure(UnitRootParent);
            co_await ShowFigure(figure, monster);
            // If no bar could be loaded, the figure simply stays without one and the build goes
            // on.
            if (const auto bar = co_await Next(BMUnit::LoadUnitEnermyUI()))
                ShowBar(*bar->Instantiate(figure->Object()), *monster);
        }
        // A second pass, so no reflection is begun before all the figures have been through their
        // loading. Reflections get no bar.
        for (const auto& monster : monsters) {
            const auto reflection = AddFigure(UnitRootParentReflection);
            co_await ShowFigure(reflection, monster);
            reflection->SetMaskable();
        }
    }

    // It is listed before it is loaded, so that the next build removes it however far this one has come.
    Link<DungeonSearchUnitCanvas> AddFigure(Link<SceneObject> parent)
    {
        const auto isBeside = [parent](const auto& other) { return other->Parent() == parent; };
        // Counts only listed objects under the same parent, and this one isn't listed yet, so
        // numbering starts at 0 for each parent. Two monsters give Monster0 and Monster1 among the
        // figures, and the same names again among the reflections.
        const auto object = parent->AddChild(fmt::format("Monster{}", std::ranges::count_if(monsterObjectList, isBeside)));
        monsterObjectList.push_back(object);
        // Stays hidden while the model loads; ShowFigure shows it once that is done.
        object->Show(false);
        object->transform.SetPivot({0.5f, 0});
        object->transform.SetSize(FigurePlace);
        object->GetOrAdd<SkeletonGraphic>();
        const auto figure = object->GetOrAdd<DungeonSearchUnitCanvas>();
        figure->SetFlipX(true);
        return figure;
    }

    // Used for figures and reflections alike, so a fallen monster's reflection plays the death and
    // gets a mark too.
    Sequence ShowFigure(Link<DungeonSearchUnitCanvas> figure, Ref<DimensionGapStageMonsterInfo> monster)
    {
        co_await figure->InstantiateUnitSDPrefabCoroutine(monster->monsterID, {});
        figure->Object()->Show(true);
        figure->Figure()->SetSlotColor("rim", Color::Named("foe"));
        // A monster with 1 HP still stands and waits; with 0 it has fallen and plays its death.
        if (monster->HP >= 1) {
            figure->WaitAni();
            co_return;
        }
        // The mark is copied only when the death animation has completed, so it doesn't cover a
        // monster that is still falling. It captures the figure by value, because this coroutine
        // has ended by then.
        const auto leaveMark = [this, figure] { slainMark->Copy(figure->Object())->Show(true); };
        figure->PlayUnitAnimation(EUnitAnimation::Die, {.onComplete = leaveMark});
    }

    static void ShowBar(SceneObject& bar, const DimensionGapStageMonsterInfo& monster)
    {
        bar.transform.SetAnchor({0.5f, 0});
        bar.transform.SetAnchoredPosition(BarPlace);
        bar.transform.SetLocalScale(BarScale);
        const auto info = bar.Get<UnitInfoUI>();
        info->SetUseSP(0);
        info->SetLevel(monster.Level, BMUnit::GetElementType(monster.monsterID));
        info->SetHPBar(ShareOf(monster.HP, monster.MaxHP));
    }

    // Gives back the flag besides showing the message, so that a caller can stop right there. Both
    // starting and auto clearing ask this first.
    static bool TellIfAllClear()
    {
        if (GapRun().IsAllClear)
            BMPopupBox::ShowMessage(BMString::GetString(AllClearText));
        return GapRun().IsAllClear;
    }

    static void OpenTeamScreen()
    {
        if (TellIfAllClear())
            return;
        // A DungeonID of -1 means the run has no stage. It is stopped here, since the id would
        // otherwise go into the next scene's argument.
        if (GapRun().DungeonID == -1)
            return BMPopupBox::ShowClientError(BMError::Error_InvaildDungeon);
        BMScene::LoadScene(
            Ref<SAStage>::Make(SceneType::EDimentionGapTeamSelect, ContentsType::DimensionGap, GapRun().DungeonID));
    }

    // The checks run from the broadest to the narrowest: a finished run, then a week without a
    // result, and only then whether the result reaches the present stage. The first two end with a
    // message and no offer.
    void OfferAutoClear()
    {
        if (TellIfAllClear())
            return;
        const auto week = BMUserInfo::GetDimensionGapPlay(GapRun().GroupID);
        if (!week) {
            BMPopupBox::ShowToast(BMString::GetString(NoResultThisWeekText));
            return;
        }
        const auto offer = Ref<PBDimensionGapAuto>::Make();
        if (const auto current = CurrentStage()) {
            // The week's result must reach the present stage. With a ClearStageIndex of 5 a run at
            // stage 5 may be auto cleared, and one at stage 6 may not. The popup opens in both
            // cases, but only the first gets the question text.
            offer->btnActive = week->ClearStageIndex >= current->Stage_index;
            if (offer->btnActive)
                offer->strDesc = AutoClearQuestionText;
        }
        // Subscribed before the popup is shown, so that its answer can't come too early.
        offer->subjectYes.Subscribe(this, [this] { SendGameAutoPacket(); });
        BMPopupBox::ShowPopupBox(offer);
    }

    // Auto clear goes out as an end request that carries the run's own data, with AutoClearEnd as
    // its last argument.
    void SendGameAutoPacket()
    {
        request.Send([&] {
            GameServer::DimensionGapEndReq(GapRun().GetSendData(), /*ClearType=*/0,
                                           /*AuthEnable=*/false, "", AutoClearEnd);
        });
    }

    void SendReset()
    {
        request.Send([&] { GameServer::DimensionGapStageInitReq(); });
    }

    // Figures and reflections share this list and are told apart by their parent.
    std::vector<Link<SceneObject>> monsterObjectList;
    RunSlot building;
    // Shared by reset and auto clear, and read by the check on the three buttons.
    RequestGuard request;
};
COMPONENT(DungeonDimensionGapStageSelectSceneInit)
