// The dimension gap: a group for the week, and each day a run through its stages in which nobody heals.
#include "data/player/battles/dimension_gap.h"
#include "base/enums/battle/dungeon_clear.h"
#include "base/enums/battle/instance_goal_type.h"
#include "content/rows/dimension_gap_rows.h"
#include "data/player/modes/user_dimension_gap_info.h"
#include "data/player/offers/missions.h"
#include "data/player/possessions/parties.h"
#include "data/player/user_rank.h"
#include "data/rules/dungeons/content_tables.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "data/rules/modes/special_modes.h"
#include "engine/core/numbers.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/mail.h"
#include "sample/server/game/battles.h"
#include "sample/server/game/missions.h"
#include "sample/server/game/parties.h"
#include "server/calls/game/dimension_gap.h"

namespace Server {

namespace {

using Report = BRDimensionGapInfo;
using Stage = BRDimensionGapStageInfo;

constexpr std::int32_t GapParty = ToInt(PartyType::DimensionGap);

// What the run's own record has no place for.
struct GapLedger {
    // The weekly season in which the group was last chosen. While it differs from the current one,
    // JoinSceneDimensionGap clears an untouched run, so that SelectDimensionGapGroup will accept a
    // choice again.
    std::int32_t weekOfChoice = -1;
    // Raised only in MoveOnFrom, so points count towards the day's mail once a stage has been
    // cleared with them. BeginRun leaves it alone, and a run that is started over can't lower it.
    std::int32_t bestOfDay = 0;
    std::vector<std::int32_t> looted; // the stages that have given their spoils today
    bool isAttemptOpen = false;       // a battle has been started in this very run

    FIELDS(weekOfChoice, bestOfDay, looted, isAttemptOpen)
};

BRDimensionGapInfo& GapRun()
{
    return *Own<BRDimensionGapInfo>();
}

// The sum is made in 64 bits and then held between 0 and the 32-bit maximum. A score of 100 with
// -300 points becomes 0, and the missing 200 are not owed later.
void AddPoints(std::int64_t points)
{
    GapRun().DailyScore = Saturate32(std::max<std::int64_t>(GapRun().DailyScore + points, 0));
}

// Everybody is whole again, and each stage draws its goal.
void BeginRun(std::int32_t groupID)
{
    // The whole record is replaced, so whatever isn't named here falls back to its default. That
    // is how the carried wounds, the monsters and the old stages disappear.
    GapRun() = {.GroupID = groupID, .SeasonDaily = Season(), .tmUpdateTime = Now()};
    Own<GapLedger>()->isAttemptOpen = false;
    State().dimensionInfo->GroupID = groupID;
    State().dimensionInfo->DailyScore = 0; // the score's missions read it here
    for (const auto& dungeon : BMContents::GetCurrentDimensionGapInfoList()) {
        // A stage draws only among the goals of its own group, weighted by Frequency. If the group
        // has none, the stage gets -1, and KeepGoal answers 0 points for a goal it can't find.
        const auto goals = Filtered(BMContents::Tables().InstantGoal.Values(),
                                    [&](const auto& goal) { return goal.GroupID == dungeon->InstantGroupID; });
        const std::int32_t goalID = goals.empty() ? -1 : Draw(goals, &InstantGoalExcel::Frequency)->InstantID;
        GapRun().vecStageInfo.push_back(Ref<Stage>::Of({.DungeonID = dungeon->DungeonID(), .GoalID = goalID}));
    }
    // The run stands at the first stage of the list. MoveOnFrom and Settle look this DungeonID up
    // among the stages and use the result unchecked, so the two must always agree.
    if (!GapRun().vecStageInfo.empty())
        GapRun().DungeonID = GapRun().vecStageInfo.front()->DungeonID;
}

// The day's missions are those of the player's group. A stage that is cleared before its mission comes counts for it.
void HandOutMissions()
{
    // This runs with each TurnTheDay, not just on a new day, so missions already in hand pass
    // through BeginMission again.
    const auto group = BMContents::GetDimensionGapInfoExcel(GapRun().GroupID);
    for (const std::int32_t missionID : {group->DailyMission_1, group->DailyMission_2, group->DailyMission_3})
        BeginMission(*BMMission::GetMissionInfo(missionID), Season());
    for (const auto& stage : GapRun().vecStageInfo) {
        const std::int32_t missionID = BMContents::GetDungeonData(stage->DungeonID)->missionID;
        if (missionID == -1)
            continue;
        // This must be asked before BeginMission, because afterwards the mission exists and a
        // stage cleared earlier could no longer be told from one whose mission was already
        // running.
        const bool isDone = stage->IsClear && !BMUserInfo::GetMission(missionID);
        BeginMission(*BMMission::GetMissionInfo(missionID), Season());
        // Lowering the start value by one is what makes the earlier clear count as one step of the
        // new mission.
        if (isDone)
            --BMUserInfo::GetMission(missionID)->StartCollectionValue;
    }
}

// The best score of the day is paid by mail.
void EndDay()
{
    const auto ledger = Own<GapLedger>();
    // Reading and zeroing in one step means that the same score can't be paid by a second call.
    const std::int32_t score = std::exchange(ledger->bestOfDay, 0);
    // Both ends of a band belong to it. A score that lies in no band brings no mail, and neither
    // does 0, even if a band begins there.
    const auto band = FindFirst(BMContents::Tables().dimensionGapPointReward,
                                [score](const auto& row) { return row.MinPoint <= score && score <= row.MaxPoint; });
    if (score > 0 && band)
        SendMail("world.gap"_text, "gap.dailyMail"_text, band->GetReward());
    ledger->looted.clear();
    // The new run carries today's season, so the next TurnTheDay finds nothing to end. The group
    // stays the same; only JoinSceneDimensionGap clears it.
    BeginRun(GapRun().GroupID);
}

// Brings the run up to today before a handler reads or changes it. Without a group there is
// nothing to pay or hand out. The seasons are compared for being different, so several days of
// absence end in one payment and one new run.
void TurnTheDay()
{
    if (GapRun().GroupID == -1)
        return;
    if (GapRun().SeasonDaily != Season())
        EndDay();
    HandOutMissions();
}

// The week's result is its furthest stage and its best score.
void MoveOnFrom(const DungeonData& dungeon)
{
    auto& run = GapRun();
    // Callers must have added the stage's points already, because the day's and the week's best
    // are taken from DailyScore further down.
    FindBy(run.vecStageInfo, &Stage::DungeonID, run.DungeonID)->IsClear = true;
    run.IsAllClear = dungeon.NextDungeonID == -1;
    // After the last stage DungeonID stays where it is, and IsAllClear alone tells that the run is
    // over. DimensionGapStart and PassBeatenStages both stop at that flag.
    if (!run.IsAllClear)
        run.DungeonID = dungeon.NextDungeonID;
    Own<GapLedger>()->bestOfDay = std::max(Own<GapLedger>()->bestOfDay, run.DailyScore);

    auto& weeks = State().dimensionGapPlay;
    // Records of past weeks go first, so that the search by group below can't find an old one and
    // carry its stage and score into this week.
    std::erase_if(weeks, [](const auto& week) { return week->WeeklySeason != Season(SeasonType::Weekly); });
    auto week = FindBy(weeks, &BRDimensionGapPlay::GroupID, run.GroupID);
    if (!week)
        week = weeks.emplace_back(Ref<BRDimensionGapPlay>::Of({run.GroupID, Season(SeasonType::Weekly)}));
    // A later run that ends earlier or scores less must not lower what the week has reached, hence
    // the maximum for both values.
    week->ClearStageIndex = std::max(week->ClearStageIndex, dungeon.Stage_index);
    week->AccumulateScore = std::max(week->AccumulateScore, run.DailyScore);
}

// Keeps the goal's counter as the next attempt is to begin with it, and answers the points that a win would bring for it.
std::int32_t KeepGoal(Stage& stage, std::int32_t reported)
{
    const auto goal = BMContents::GetDimensionGapInstantGoal(stage.GoalID);
    if (!goal)
        return 0;
    // Held in 64 bits so that the differences below can't overflow before Saturate32 cuts them to
    // size.
    const std::int64_t value = goal->InstantValue;
    const auto keep = [&](std::int64_t counter, bool isMet) {
        // The counter is stored after a lost battle too. Only the returned points depend on the
        // goal being met, and Settle adds them only for a win.
        stage.GoalCount = Saturate32(counter == -1 ? -2 : counter); // -1 would begin it anew
        return isMet ? goal->ClearPoint : 0;
    };
    switch (static_cast<InstanceGoalType>(goal->InstantType)) {
    // The report holds what is left of the allowance, while the stored counter holds what has been
    // used. With a value of 3, a report of 1 stores 2 and meets the goal; a report of -1 stores 4
    // and misses it.
    case InstanceGoalType::CountUnitDie: return keep(value - reported, reported >= 0);
    // Here the distance to the value is stored. With a value of 10, a report of 12 stores 2 and
    // meets the goal; a report of 9 gives -1, which is stored as -2, and misses it.
    case InstanceGoalType::CountTurn: return keep(reported - value, reported >= value);
    default: return keep(reported, reported >= value);
    }
}

// Finds the band of the dungeon's own group that holds the number of turns, both ends included.
// Turns outside every band bring 0.
std::int32_t TurnPoints(const DungeonData& dungeon, std::int32_t turns)
{
    const auto band = FindFirst(BMContents::Tables().dimensionGapTurnPoint, [&](const auto& row) {
        return row.GroupID == dungeon.TunrPointGroup && row.MinTurn <= turns && turns <= row.MaxTurn;
    });
    return band ? band->TurnPoint : 0;
}

// A hero without a carried record hasn't been hurt in this run, so he counts as standing.
bool HasFallen(std::int64_t uid)
{
    const auto carried = FindBy(GapRun().vecUnitInfo, &BRDimensionGapUnitInfo::UnitUID, uid);
    return carried && carried->HP < 1;
}

// Answers how many heroes have fallen.
std::int32_t KeepWounds(const DungeonData& dungeon, const Report& report)
{
    auto& run = GapRun();
    std::int32_t fallen = 0;
    for (const auto& hero : report.vecUnitInfo) {
        // Heroes outside the stored party are passed over, and so are those who had fallen before.
        // A fallen hero therefore can't rise through a later report, nor cost his points twice.
        if (!FindBy(BMUserInfo::GetPartyInfo(GapParty), &BRPartyInfo::UnitUID, hero->UnitUID) || HasFallen(hero->UnitUID))
            continue;
        // Removing the old record first keeps one record for each hero, which HasFallen relies on
        // when it takes the one it finds.
        std::erase_if(run.vecUnitInfo, [&](const auto& kept) { return kept->UnitUID == hero->UnitUID; });
        run.vecUnitInfo.push_back(hero);
        fallen += hero->HP < 1;
    }
    // The list is rebuilt for the current stage from the dungeon's own rows, so reported monsters
    // at unknown positions are dropped. Each entry is marked with the run's DungeonID, so this has
    // to happen before MoveOnFrom changes it.
    run.vecMonsterInfo.clear();
    for (const auto& row : dungeon.MonsterList())
        if (const auto monster = FindBy(report.vecMonsterInfo, &BRDimensionGapStageMonsterInfo::Index, row->position))
            run.vecMonsterInfo.push_back(Ref<BRDimensionGapStageMonsterInfo>::Of({run.DungeonID, monster->Index, monster->HP}));
    return fallen;
}

// Books one finished battle. Wounds, turns and the goal's counter are kept whether it was won or
// lost; the stage's points, the rewards and the step to the next stage need a win.
void Settle(const Report& report, const Stage& fought, bool isWon)
{
    const auto dungeon = BMContents::GetDungeonData(GapRun().DungeonID);
    const auto stage = FindBy(GapRun().vecStageInfo, &Stage::DungeonID, GapRun().DungeonID);
    // The count never falls between attempts at the same stage, so a shorter second try is still
    // rated by the longer one.
    stage->TurnCount = std::max(stage->TurnCount, fought.TurnCount);
    // This is worked out even for a lost battle, because KeepGoal also stores the counter for the
    // next attempt.
    const std::int64_t forWin = dungeon->StagePoint + TurnPoints(*dungeon, stage->TurnCount) + KeepGoal(*stage, fought.GoalCount);
    const std::int32_t forFallen =
        KeepWounds(*dungeon, report) * BMContents::GetDimensionGapInfoExcel(GapRun().GroupID)->UnitDeathPoint;
    // Both parts are added in one step, since AddPoints stops at 0. From a score of 0, -100 for
    // the fallen and 300 for the win give 200; added one after the other they would give 300.
    AddPoints(forFallen + (isWon ? forWin : 0));
    CountPlay(*dungeon, isWon);
    if (!isWon)
        return;

    auto& looted = Own<GapLedger>()->looted;
    // The list outlives BeginRun and is emptied only by EndDay. A stage cleared again in a second
    // run on the same day is thus no longer a first clear.
    const bool isFirstToday = std::ranges::count(looted, GapRun().DungeonID) == 0;
    if (isFirstToday)
        looted.push_back(GapRun().DungeonID);
    GrantClearRewards(*dungeon, isFirstToday);
    // This comes last because it changes the run's DungeonID, which the reward lines above still
    // read, and because it takes the best scores from the finished total.
    MoveOnFrom(*dungeon);
}

// Without a battle a stage brings its own points only.
void PassBeatenStages()
{
    const auto week = BMUserInfo::GetDimensionGapPlay(GapRun().GroupID);
    // Closes an attempt that may still be open, so that its result can't be settled after the run
    // has moved past its stage.
    Own<GapLedger>()->isAttemptOpen = false;
    // Each round ends in MoveOnFrom, which either steps to the next stage or sets IsAllClear, so
    // the loop comes to an end. Without a record for the group nothing is passed.
    while (week && !GapRun().IsAllClear) {
        const auto dungeon = BMContents::GetDungeonData(GapRun().DungeonID);
        // The furthest stage cleared is itself passed. With a ClearStageIndex of 2, the run halts
        // at the stage with index 3.
        if (dungeon->Stage_index > week->ClearStageIndex)
            return;
        AddPoints(dungeon->StagePoint);
        CountPlay(*dungeon, /*isWon=*/true);
        MoveOnFrom(*dungeon);
    }
}

// The client leaves out the positions of the fallen, so one that a living hero has left for another must be emptied here.
PartySlots WithLeftPositions(PartySlots changed)
{
    // If hero A is stored in slot 1 and the change names him only in slot 2, slot 1 is added as
    // empty; otherwise he would stand in both. Heroes whom the change doesn't name keep their
    // places.
    for (const auto& stored : BMUserInfo::GetPartyInfo(GapParty))
        if (stored->UnitUID != -1 && FindBy(changed, &BRPartyInfo::UnitUID, stored->UnitUID) &&
            !FindBy(changed, &BRPartyInfo::SlotIndex, stored->SlotIndex))
            changed.push_back(Ref<BRPartyInfo>::Of({GapParty, stored->SlotIndex, -1}));
    return changed;
}

// A slot may always be named with what it already holds, even a fallen hero. Anything else needs
// the paid permission to change and a hero who hasn't fallen. A slot that isn't stored counts as
// holding -1.
void RequireAllowed(const BRPartyInfo& slot)
{
    const auto stored = FindBy(BMUserInfo::GetPartyInfo(GapParty), &BRPartyInfo::SlotIndex, slot.SlotIndex);
    const bool isSameHero = slot.UnitUID == (stored ? stored->UnitUID : -1);
    Require(isSameHero || (GapRun().IsChangeParty && !HasFallen(slot.UnitUID)));
}

} // namespace

// A new week asks for the group again only here, where the choice is offered, and never takes away a run that is under way.
HANDLER(JoinSceneDimensionGap)
{
    TurnTheDay();
    // TurnTheDay has to come first. It pays yesterday's score and leaves a fresh run, which then
    // counts as untouched when a new week has begun.
    const bool isUntouched = GapRun().vecUnitInfo.empty() && GapRun().DailyScore == 0;
    if (isUntouched && Own<GapLedger>()->weekOfChoice != Season(SeasonType::Weekly))
        GapRun() = {};
    Reply(Changes());
}

HANDLER(SelectDimensionGapGroup, std::int32_t groupID)
{
    const auto group = Require(BMContents::GetDimensionGapInfoExcel(groupID));
    Require(BMUserInfo::GetUserRank() >= group->MinLevel, BMError::Error_LowUserRankDungeon);
    // A group can't be swapped during a run. It is -1 only before the first choice or after
    // JoinSceneDimensionGap has cleared the run.
    Require(GapRun().GroupID == -1);
    // Without this note the next visit to the scene would clear the fresh choice again, as the run
    // is still untouched.
    Own<GapLedger>()->weekOfChoice = Season(SeasonType::Weekly);
    BeginRun(groupID);
    HandOutMissions();
    Reply(Changes());
}

// The score's missions fall back with it, so what it has earned comes by mail.
HANDLER(DimensionGapStageInit)
{
    Require(GapRun().GroupID != -1, BMError::Error_DimensionGapGroupNotSelect);
    TurnTheDay();
    const auto group = BMContents::GetDimensionGapInfoExcel(GapRun().GroupID);
    std::vector<Ref<BRResourceInfo>> earned;
    // The finished missions are collected before BeginRun sets the score they read back to 0.
    for (const std::int32_t id : {group->DailyMission_1, group->DailyMission_2, group->DailyMission_3})
        if (BMMission::CheckClearMission(id))
            std::ranges::copy(TakeRewardsOf(id), std::back_inserter(earned));
    SendLateRewards(earned);
    // The ledger's best score and list of looted stages stay, so starting over neither loses the
    // day's mail nor brings first rewards again.
    BeginRun(GapRun().GroupID);
    Reply(Changes());
}

HANDLER(ChangeDimensionGapPartyFlag)
{
    TurnTheDay();
    // The points are charged only when the permission wasn't there yet, so asking twice costs
    // once. DimensionGapStart uses the permission up.
    if (!std::exchange(GapRun().IsChangeParty, true))
        AddPoints(BMContents::GetDimensionGapInfoExcel(GapRun().GroupID)->TeamChangePoint);
    Reply(Changes());
}

// Grants nothing itself. If a day has passed, TurnTheDay sends its reward by mail.
HANDLER(GetDimensionGapScoreReward)
{
    TurnTheDay();
    Reply(Changes());
}

HANDLER(DimensionGapStart, PartySlots changed, bool)
{
    TurnTheDay();
    Require(GapRun().GroupID != -1, BMError::Error_DimensionGapGroupNotSelect);
    Require(!GapRun().IsAllClear);
    Require(BMContents::CheckDungeonOpen(GapRun().DungeonID));
    // The slots are checked against the stored party, so this must be done before MergePartyFor
    // changes it.
    for (const auto& slot : changed)
        RequireAllowed(*Require(slot));
    const PartySlots merged = MergePartyFor(GapRun().DungeonID, GapParty, WithLeftPositions(changed));
    // Asked of the merged party, because a change may leave only empty slots and fallen heroes.
    Require(AnyOf(BMUserInfo::GetPartyInfo(GapParty),
                  [](const auto& slot) { return slot.UnitUID >= 0 && !HasFallen(slot.UnitUID); }));

    GapRun().IsChangeParty = false;
    // Opens the run for exactly one settlement; DimensionGapEnd takes the flag back.
    Own<GapLedger>()->isAttemptOpen = true;
    BeginBattle(GapRun().DungeonID);
    Reply(merged, Changes());
}

// A battle that outlasts its day is answered, but belongs to no run.
HANDLER(DimensionGapEnd, Ref<Report> report, std::int32_t clearType, bool, std::string, std::int32_t endGameType)
{
    TurnTheDay();
    if (endGameType == AutoClear) {
        PassBeatenStages();
    } else {
        Require(Require(report)->vecStageInfo.size() == 1);
        const auto fought = Require(report->vecStageInfo.front());
        // The flag is tested last, so a report for another dungeon doesn't use it up. It also
        // keeps out a battle begun before the day turned: BeginRun has cleared the flag, even if
        // the new run stands at the same dungeon.
        if (EndsBattle(fought->DungeonID) && fought->DungeonID == GapRun().DungeonID &&
            std::exchange(Own<GapLedger>()->isAttemptOpen, false))
            Settle(*report, *fought, clearType == DungeonClear::Won);
    }
    Reply(Changes(), State().dimensionGapPlay);
}

WHEN(TimePasses)
{
    TurnTheDay();
}

// He has come to the fourth stage earlier in the week. Today he stands at the third, which has thrown him back once.
WHEN(MadeVeteran)
{
    Own<GapLedger>()->weekOfChoice = Season(SeasonType::Weekly);
    BeginRun(BMContents::GetDimensionGapLevelInfo(BMUserInfo::GetUserRank())->DimensionGapGroup);
    auto& run = GapRun();
    // The 2 lets PassBeatenStages step over the stages up to that index. The week's real result is
    // written only afterwards, as it would otherwise carry the run further.
    State().dimensionGapPlay = {Ref<BRDimensionGapPlay>::Of({run.GroupID, Season(SeasonType::Weekly), 2, 0})};
    PassBeatenStages();
    *State().dimensionGapPlay.front() = {run.GroupID, Season(SeasonType::Weekly), 4, 3850};

    constexpr std::int32_t PercentLeft[] = {85, 40, 0, 65};
    auto party = BMUserInfo::GetPartyInfo(ContentsType::Dungeon);
    for (std::size_t place = 0; place < std::min(party.size(), std::size(PercentLeft)); ++place) {
        party[place]->SlotType = GapParty;
        const auto hero = BMUserInfo::GetCurrentDimensionGapUnitState(party[place]->UnitUID, /*newInfo=*/true)->GetSendInfo();
        // Multiplying before dividing keeps the whole-number result exact: 1000 HP at 85 percent
        // leave 850. The third hero gets 0 and so counts as fallen.
        hero->HP = hero->HP * PercentLeft[place] / 100;
        run.vecUnitInfo.push_back(hero);
    }
    MergeParty(GapParty, party);
    run.IsChangeParty = false;

    const auto wounded = BMUserInfo::GetDimensionGapMonsterListNewInfo(run.DungeonID).front()->GetSendInfo();
    wounded->HP /= 2;
    run.vecMonsterInfo = {wounded};
}

} // namespace Server
