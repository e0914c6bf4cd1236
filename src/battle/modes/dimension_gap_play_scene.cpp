#include "base/play_unit_info.h"
#include "base/record_lists.h"
#include "base/records/dungeons/br_dimension_gap_info.h"
#include "base/records/dungeons/br_dimension_gap_stage_info.h"
#include "base/records/heroes/br_party_info.h"
#include "battle/core/battle_mode.h"
#include "battle/core/start_hp.h"
#include "battle/modes/dungeon_battle_scene.h"
#include "battle/modes/instant_goal.h"
#include "battle/units/base_play_unit.h"
#include "content/rows/dimension_gap_rows.h"
#include "data/player/battles/dimension_gap.h"
#include "data/player/modes/user_dimension_gap_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/player/selection.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/stories.h"
#include "data/rules/heroes/game_speed.h"
#include "data/rules/modes/special_modes.h"
#include "engine/core/numbers.h"
#include "engine/ui/graphics/label.h"
#include "framework/actions/story_playback.h"
#include "framework/popup_args/dungeon_result.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/dimension_gap.h"
#include "net/protocol/game/dimension_gap.h"
#include "widgets/dungeons/dimension_gap_dungeon_ui.h"
#include "widgets/dungeons/dimension_gap_score_ui.h"

namespace {

constexpr std::int32_t FoughtEnd = 0;

const UserDimensionGapInfo& GapRun()
{
    return *BMUserInfo::State().dimensionInfo;
}

// Both sides come with the wounds of earlier attempts, and the stage's turns go on counting.
class DimensionGapMode : public BattleMode {
public:
    DimensionGapMode(std::int32_t turnsBefore, std::function<void(InstanceGoalType)> onGoalEvent)
        : BattleMode(ContentsType::DimensionGap), turnsBefore(turnsBefore), onGoalEvent(std::move(onGoalEvent))
    {
    }

    bool TakesPart(const PlayUnitInfo& unit) const override
    {
        const auto carried = BMUserInfo::GetCurrentDimensionGapUnitState(unit.unitInfo->UID, /*newInfo=*/false);
        return !carried || carried->HP > 0;
    }

    void CreatePlayUnit(BasePlayUnit& unit) override { StartHP::DimensionGap(unit); }
    void AddInstanceGoal(InstanceGoalType event) override { onGoalEvent(event); }

    // No earlier: a battle that opens past its turn 0 is taken for a resumed one, whose blocks are dealt already.
    bool RM_PreNextTurnBegin(Battle& battle, NextTrunSync&) override
    {
        battle.currentTurn = std::max(battle.currentTurn, turnsBefore);
        return true;
    }

private:
    std::int32_t turnsBefore;
    std::function<void(InstanceGoalType)> onGoalEvent;
};

// Whoever stands keeps a point, for none would mean fallen. As computed: what has decided the battle may not have been played
// yet.
std::int32_t CarriedHP(const BasePlayUnit& unit)
{
    return std::max(Truncate(unit.calcHP), unit.IsDie() ? 0 : 1);
}

} // namespace

// A stage of the dimension gap: the one at which the run stands.
class DimensionGapPlayScene : public DungeonBattleScene {
public:
    Link<DimensionGapScoreUI> scoreUI;
    Link<DimensionGapDungeonUI> dungeonUI;
    Link<BCTMPro> intanceGoalPointText;
    Link<Label> intanceGoalText; // its parent holds both labels of the goal
    FIELDS_OF(DungeonBattleScene, scoreUI, dungeonUI, intanceGoalPointText, intanceGoalText)

    void TestWin() { WinAtOnce(); }
    METHODS(TestWin)

protected:
    void Created() override
    {
        DungeonBattleScene::Created();
        BMUserInfo::SetContents(ContentsType::DimensionGap, GapRun().DungeonID);
        stage = BMUserInfo::GetCurrentDimensionGapStageInfo();
        if (!stage)
            stage = Ref<BRDimensionGapStageInfo>::Of({.DungeonID = GapRun().DungeonID});
    }

    std::unique_ptr<BattleMode> CreateMode() override
    {
        return std::make_unique<DimensionGapMode>(stage->TurnCount, [this](InstanceGoalType event) { AddInstanceGoal(event); });
    }

    void Prepare() override
    {
        DungeonBattleScene::Prepare();
        InitGoal();
        dungeonUI->Init(*stage);
        Interval(1).StartWith().Select([this](auto) { return GamePoint(); }).Distinct().Subscribe(this, [this] {
            UpdateScoreUI();
        });
    }

    // An attempt that is given up has never happened. A report that is repeated says the same, wherever the run stands by then.
    void GameEnd() override
    {
        if (battle->dungeonClear == DungeonClear::GivenUp) {
            endReport.Answered();
            BMUnit::SetCurrentGameSpeed(1);
            return BMScene::PreScene();
        }
        if (!report)
            report = MakeReport();
        GameServer::DimensionGapEndReq(report, battle->dungeonClear, battle->autoPlayOn,
                                       fmt::format("turn {}", battle->currentTurn), FoughtEnd);
    }

    // Only a party that has changed goes straight on. Any other begins the next stage from the list.
    void SetUpResult(PBDungeonResult& result) override
    {
        isCounted = true;
        const auto changed = Filtered(BMUserInfo::GetPartyInfo(ContentsType::DimensionGap), BMUserInfo::CheckPartyChange);
        result.retryVisible = false;
        result.nextStageVisible = !changed.empty() && !BMUserInfo::CheckDimensionGapAllClear();
        result.callbackNextStage.Subscribe(this, [this, changed] {
            nextStart.Send(
                this, [&] { GameServer::DimensionGapStartReq(changed, GapRun().IsChangeParty); },
                GameServer::OnDimensionGapStart(), OpenNextStage, [] { BMScene::PreScene(); });
        });
    }

private:
    void InitGoal()
    {
        const auto row = BMContents::GetDimensionGapInstantGoal(stage->GoalID);
        if (row && InstantGoal(*row, stage->GoalCount).IsCounted())
            goal.emplace(*row, stage->GoalCount);
        intanceGoalText->Object()->Parent()->Show(goal.has_value());
        if (!goal)
            return;
        intanceGoalPointText->SetText(row->ClearPoint);
        intanceGoalText->SetText(goal->Description());
    }

    void AddInstanceGoal(InstanceGoalType event)
    {
        if (!goal || !goal->Count(event))
            return;
        intanceGoalText->SetText(goal->Description());
        UpdateScoreUI();
    }

    // Once the server has counted the battle, the run's own score has the deaths in it.
    std::int32_t GamePoint() const
    {
        const auto& dungeon = battle->currentDungeonData;
        const auto group = dungeon && !isCounted ? BMContents::GetDimensionGapInfoExcel(dungeon->DimensionGapGroup) : nullptr;
        const auto fallen =
            std::ranges::count_if(battle->unitScriptList, [](const auto& unit) { return unit->IsAlly() && unit->isRealDie; });
        return Saturate32(GapRun().DailyScore + (group ? std::int64_t(fallen) * group->UnitDeathPoint : 0));
    }

    void UpdateScoreUI() { scoreUI->ScoreSubject.Publish(GamePoint()); }

    // The stage is the one that the battle began with: a new day may have replaced the run's own record of it.
    Ref<BRDimensionGapInfo> MakeReport() const
    {
        const auto run = GapRun().GetSendData();
        run->vecStageInfo = {stage};
        stage->TurnCount = std::max(stage->TurnCount, battle->currentTurn);
        if (goal)
            stage->GoalCount = goal->ReportedCount();
        for (const auto& unit : battle->unitScriptList) {
            if (unit->IsAlly())
                run->vecUnitInfo.push_back(Ref<BRDimensionGapUnitInfo>::Of({unit->unitInfo->UID, CarriedHP(*unit)}));
            else
                run->vecMonsterInfo.push_back(
                    Ref<BRDimensionGapStageMonsterInfo>::Of({stage->DungeonID, ToInt(unit->position), CarriedHP(*unit)}));
        }
        return run;
    }

    static void OpenNextStage()
    {
        BMContents::StartStory(BMContents::CheckStoryStartDungeon(GapRun().DungeonID, /*allowSkip=*/true), BMScene::ReloadScene);
    }

    Ref<BRDimensionGapStageInfo> stage;
    std::optional<InstantGoal> goal;
    Ref<BRDimensionGapInfo> report;
    bool isCounted = false; // by the server
    RequestGuard nextStart;
};
COMPONENT(DimensionGapPlayScene)
