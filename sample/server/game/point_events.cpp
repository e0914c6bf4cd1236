// Events in which ordinary play earns points, and the rewards along their daily and total track.
#include "base/enums/modes/contents_type.h"
#include "base/enums/rewards/counters.h"
#include "base/records/events/br_action_event.h"
#include "base/records/events/br_action_event_reward_state.h"
#include "base/records/events/br_check_event_info.h"
#include "base/records/events/br_event_info.h"
#include "content/rows/event_rows.h"
#include "data/player/offers/events.h"
#include "data/player/possessions/collection.h"
#include "data/rules/events/event_arguments.h"
#include "data/rules/events/event_list.h"
#include "data/rules/events/events.h"
#include "sample/server/core/events.h"
#include "sample/server/core/handler.h"
#include "server/calls/game/events.h"
#include "server/calls/game/session.h"

namespace Server {

namespace {

using enum CollectionType;

constexpr std::int32_t DailyTrack = 1, TotalTrack = 2;

// How often each action of an event had been done when its points were last counted. By account and event.
struct ActionTally {
    DateTime start; // of the event's run
    std::vector<std::int64_t> counted;
    DateTime mailedEnd; // of the run whose unclaimed rewards have been sent

    FIELDS(start, counted, mailedEnd)
};

std::int64_t Plays(std::initializer_list<ContentsType> modes)
{
    std::int64_t plays = 0;
    for (const ContentsType mode : modes)
        plays += BMUserInfo::GetCollectionValue(ContentsPlayCount, ToInt(mode));
    return plays;
}

// Of a mode whose defeats cost nothing, only these earn points.
std::int64_t Wins(ContentsType mode)
{
    return BMUserInfo::GetCollectionValue(ContentsClearCount, ToInt(mode));
}

// In the account's whole life.
std::int64_t TimesDone(EventAction action)
{
    const auto all = BMUserInfo::GetCollectionTypeAllValue;
    // clang-format off
    using enum EventAction;
    using enum ContentsType;
    switch (action) {
    case ActionType_GetHero: return BMUserInfo::GetCollectionValue(UnitGradeGetCount, /*grade=*/0);
    case ActionType_HeroAwaken: return all(AwakenPartsSlotOpenCount);
    case ActionType_GetItem: return all(Counters::ItemsReceived);
    case ActionType_ItemGradeUp: return all(ItemGradeUpCount);
    case ActionType_GetArtifact: return all(Counters::ArtifactsReceived);
    case ActionType_GetSceneCard: return all(Counters::SceneCardsReceived);
    case ActionType_StoryDungeon: return Wins(Dungeon);
    case ActionType_Arena: return Plays({ArenaAttack});
    case ActionType_DimensionGap: return Plays({DimensionGap});
    case ActionType_HeroDungeon: return Wins(Hero);
    case ActionType_TrainingTower: return Plays({TrainingTower});
    case ActionType_DimensionGacha: return all(GachaOpenCount);
    case ActionType_StartQuestRoguelike: return Plays({HeartHeaterDungeon});
    case ActionType_AlienDungeon: return Plays({AlienNomalDungeon, AlienSpecialDungeon});
    case ActionType_HardDungeon: return Wins(HardDungeon);
    case ActionType_BossDungeon: return Plays({BossDungeon, BossDungeon1, BossDungeon2, BossDungeon3});
    case ActionType_WorldArena: return Wins(ContentsType::WorldArena);
    case ActionType_WorldArena_Join: return Plays({ContentsType::WorldArena});
    default: return CountOfAction(action);
    }
    // clang-format on
}

std::vector<std::int64_t> CountActions(const Rows<EventCollectionDefine>& actions)
{
    std::vector<std::int64_t> counts;
    for (const auto& action : actions)
        counts.push_back(TimesDone(EventAction{action->actionType}));
    return counts;
}

// What has been done since the last count.
std::int64_t EarnedPoints(const Rows<EventCollectionDefine>& actions, ActionTally& tally)
{
    const auto before = std::exchange(tally.counted, CountActions(actions));
    std::int64_t points = 0;
    if (before.size() == actions.size())
        for (std::size_t i = 0; i < actions.size(); ++i)
            points += std::max<std::int64_t>(tally.counted[i] - before[i], 0) * actions[i]->getPointValue;
    return points;
}

void BeginDay(BRActionEvent& event)
{
    event.DailySeason = Season();
    event.DailyPoint = 0;
    std::erase_if(event.vecRewardState, [](const auto& step) { return step->PointType == DailyTrack; });
}

// A day and the whole event have a limit of points each.
void AddPoints(BRActionEvent& event, const EventCollection& limits, std::int64_t earned)
{
    const std::int64_t room = std::max(limits.dayPoint - event.DailyPoint, 0);
    const auto gain = std::int32_t(std::clamp<std::int64_t>(earned, 0, room));
    event.DailyPoint += gain;
    event.TotalPoint = std::min(event.TotalPoint + gain, limits.totalPoint);
}

void CollectPoints(const BREventInfo& run)
{
    const std::int32_t eventUID = BMEvent::ArgumentToInt(run.Arg1);
    const auto limits = BMResource::GetEventCollection(eventUID);
    if (!limits)
        return;
    const auto actions = BMResource::GetEventCollectionDefine(eventUID);
    const auto tally = Shared<ActionTally>(fmt::format("{}/{}", AccountID(), eventUID));
    if (std::exchange(tally->start, run.tmStart) != run.tmStart) {
        tally->counted = CountActions(actions);
        BMUserInfo::AddActionEvent(Ref<BRActionEvent>::Of({.EventUID = eventUID, .DailySeason = Season(), .tmEnd = run.tmEnd}));
    }

    // What was done up to midnight belongs to the day before.
    BRActionEvent& event = *BMUserInfo::GetActionEvent(eventUID);
    AddPoints(event, *limits, EarnedPoints(actions, *tally));
    if (event.DailySeason != Season())
        BeginDay(event);
}

// Answers the records of events that are over.
std::vector<Ref<BRActionEvent>> RenewPoints()
{
    for (const auto& run : BMEvent::TryGetEventTime(EventKind::PlayPoints))
        CollectPoints(*run);
    const auto ended = Filtered(State().ActionEvent.Values(), [](const BRActionEvent& event) { return event.tmEnd <= Now(); });
    BMUserInfo::DelActionEvent(ended);
    return ended;
}

bool IsSameStep(const BRActionEventRewardState& state, std::int32_t pointType, std::int32_t pointValue)
{
    return state.PointType == pointType && state.PointValue == pointValue;
}

void MarkClaimed(BRActionEvent& event, std::int32_t pointType, std::int32_t pointValue)
{
    event.vecRewardState.push_back(Ref<BRActionEventRewardState>::Of({event.EventUID, pointType, pointValue, 1}));
}

std::vector<Ref<BRResourceInfo>> UnclaimedTotals(const BRActionEvent& event)
{
    std::vector<Ref<BRResourceInfo>> rewards;
    for (const auto& step : BMResource::GetEventCollectionReward(event.EventUID)) {
        const auto isThis = [&](const auto& state) { return IsSameStep(state, TotalTrack, step->pointValue); };
        if (step->pointType == TotalTrack && event.TotalPoint >= step->pointValue && !AnyOf(event.vecRewardState, isThis))
            rewards.push_back(step->ToBRResource());
    }
    return rewards;
}

} // namespace

HANDLER(CheckEventInfo)
{
    const auto ended = RenewPoints();
    Reply(Ref<BRCheckEventInfo>::Of({.vecEventInfo = EventsIn(Caller()->language),
                                     .vecChangeActionEvent = State().ActionEvent.Values(),
                                     .vecDelActionEvent = ended}));
}

// It pays by the points that the client has been told, so a form that was open at midnight still does.
HANDLER(GetActionEventReward, std::int32_t eventUID, std::int32_t pointType, std::int32_t pointValue)
{
    const auto event = Require(BMUserInfo::GetActionEvent(eventUID));
    Require(event->tmEnd > Now());
    const auto step = Require(FindFirst(BMResource::GetEventCollectionReward(eventUID), [=](const EventCollectionReward& row) {
        return row.pointType == pointType && row.pointValue == pointValue;
    }));
    Require((pointType == DailyTrack ? event->DailyPoint : event->TotalPoint) >= pointValue);
    Require(!AnyOf(event->vecRewardState, [=](const auto& state) { return IsSameStep(state, pointType, pointValue); }));

    MarkClaimed(*event, pointType, pointValue);
    Grant(*step->ToBRResource());
    Reply(event, Changes());
}

WHEN(LogsIn)
{
    RenewPoints();
}

// What a total track has reached, and nobody claimed, comes by mail after its end.
WHEN(TimePasses)
{
    for (const auto& event : State().ActionEvent.Values()) {
        const auto tally = Shared<ActionTally>(fmt::format("{}/{}", AccountID(), event->EventUID));
        if (event->tmEnd > Now() || std::exchange(tally->mailedEnd, event->tmEnd) == event->tmEnd)
            continue;
        // What was done since the last count still belongs to this run.
        if (const auto limits = BMResource::GetEventCollection(event->EventUID))
            AddPoints(*event, *limits, EarnedPoints(BMResource::GetEventCollectionDefine(event->EventUID), *tally));
        SendLateRewards(UnclaimedTotals(*event));
    }
}

// On each track he has claimed the first step, and has reached the second.
WHEN(MadeVeteran)
{
    RenewPoints();
    for (const auto& event : State().ActionEvent.Values()) {
        event->DailyPoint = 65;
        event->TotalPoint = 540;
        MarkClaimed(*event, DailyTrack, 30);
        MarkClaimed(*event, TotalTrack, 250);
        Shared<ActionTally>(fmt::format("{}/{}", AccountID(), event->EventUID))->counted.clear(); // his making earns none
    }
}

} // namespace Server
