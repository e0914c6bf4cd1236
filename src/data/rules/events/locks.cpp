/*
 * Turns the running events into answers about what is closed, hidden or limited. ListedIDs gathers
 * ids from one argument, RunsFor looks for a single event that names the subject and passes a
 * test, and CheckEvent is asked where the kind alone matters. What an argument means depends on
 * the kind, so the queries below fix how each one is read. No state is kept, so an answer can
 * change as events start and end.
 */
#include "data/rules/events/locks.h"

#include "base/enums/modes/contents_type.h"
#include "base/enums/rewards/eevent.h"
#include "base/enums/rewards/elockevent.h"
#include "base/records/events/br_event_info.h"
#include "data/rules/events/event_arguments.h"
#include "data/rules/events/event_list.h"
#include "engine/core/enum.h"
#include "engine/core/numbers.h"

namespace BMEvent {

namespace {

// Arg1 is the number of a function. Arg2 is read only for the stage limit of the hero dungeons.
constexpr EEVENT FunctionSwitch = EEVENT::EVENT_ID_6008;
constexpr EEVENT HeroLock = EEVENT::EVENT_ID_8000;
constexpr EEVENT GuildLock = EEVENT::EVENT_ID_8001;
// Arg1 is the contents type, Arg2 the season and Arg3 the lowest closed floor.
constexpr EEVENT FloorLock = EEVENT::EVENT_ID_8002;
constexpr EEVENT OrdealLock = EEVENT::EVENT_ID_8003;
constexpr EEVENT BossLock = EEVENT::EVENT_ID_8004;
constexpr EEVENT HeroDungeonLock = EEVENT::EVENT_ID_8005;
constexpr EEVENT ArenaLock = EEVENT::EVENT_ID_8006;
constexpr EEVENT HeartHeaterLock = EEVENT::EVENT_ID_8007;
// Arg1 is the season and Arg2 the list of floors.
constexpr EEVENT CoolTimeWaiver = EEVENT::EVENT_ID_8008;
// This kind and the next one lift a limit while they run, so their checks negate the result.
constexpr EEVENT HeroLevelWaiver = EEVENT::EVENT_ID_8009;
constexpr EEVENT ContentLevelWaiver = EEVENT::EVENT_ID_8010;
constexpr EEVENT SceneCardLock = EEVENT::EVENT_ID_8011;
constexpr EEVENT GuildWarsLock = EEVENT::EVENT_ID_8012;
constexpr EEVENT SkinLock = EEVENT::EVENT_ID_8016;
constexpr EEVENT ExclusiveLookLock = EEVENT::EVENT_ID_8017;
constexpr EEVENT ArtifactUpgradeLock = EEVENT::EVENT_ID_8018;
constexpr EEVENT MenuBackgroundLock = EEVENT::EVENT_ID_8019;

// The ids that the running events of a kind list in one of their arguments.
std::vector<std::int32_t> ListedIDs(EEVENT kind, std::string BREventInfo::* argument)
{
    // Lists of several events are joined in event order and keep their duplicates.
    std::vector<std::int32_t> ids;
    for (const auto& event : TryGetEventTime(kind))
        std::ranges::copy(StringToList((*event).*argument), std::back_inserter(ids));
    return ids;
}

// Whether a running event of the kind names the subject in its first argument and passes the test.
template<class Test> bool RunsFor(EEVENT kind, std::int32_t subject, Test test)
{
    // Both conditions must hold within one event: a subject named by one event never combines with
    // the limits of another.
    return std::ranges::any_of(TryGetEventTime(kind),
                               [&](const auto& event) { return ArgumentToInt(event->Arg1) == subject && test(*event); });
}

bool RunsFor(EEVENT kind, std::int32_t subject)
{
    return RunsFor(kind, subject, [](const BREventInfo&) { return true; });
}

// The second argument of a stage lock is the first stage that it closes.
bool ClosesStage(EEVENT kind, std::int32_t groupID, std::int32_t stageIndex)
{
    // With 5 in Arg2, stages 5 and 6 are closed and stage 4 stays open.
    return RunsFor(kind, groupID, [&](const BREventInfo& event) { return stageIndex >= ArgumentToInt(event.Arg2); });
}

} // namespace

bool CheckSystemFunctionOff(std::int32_t function)
{
    return RunsFor(FunctionSwitch, function);
}

bool CheckSystemFunctionOff(ELOCKEVENT function)
{
    return CheckSystemFunctionOff(ToInt(function));
}

std::optional<std::int32_t> TryGetHeroDungeonStageMaxCount()
{
    // Shares its kind with the plain switches, so Arg1 has to name the stage limit. A matching
    // event without a number in Arg2 is skipped and the search goes on.
    for (const auto& event : TryGetEventTime(FunctionSwitch))
        if (const auto limit = ParseInt(event->Arg2);
            limit && ArgumentToInt(event->Arg1) == ToInt(SystemFunction::HeroDungeonStageLimit))
            return limit;
    return std::nullopt;
}

std::vector<std::int32_t> CheckUnitLockEvent()
{
    return ListedIDs(HeroLock, &BREventInfo::Arg2);
}

std::vector<std::int32_t> CheckUnitLockEventArg1()
{
    return ListedIDs(HeroLock, &BREventInfo::Arg1);
}

std::vector<std::int32_t> CheckSceneCardLockEvent()
{
    return ListedIDs(SceneCardLock, &BREventInfo::Arg2);
}

std::vector<std::int32_t> CheckSceneCardLockEventArg1()
{
    return ListedIDs(SceneCardLock, &BREventInfo::Arg1);
}

std::vector<std::int32_t> CheckSkinLockEvent()
{
    // The arguments are the other way round from the hero and scene card locks: here Arg1 holds
    // the hidden ones, there Arg2 does. The menu backgrounds follow the skins.
    return ListedIDs(SkinLock, &BREventInfo::Arg1);
}

std::vector<std::int32_t> CheckSkinBuyLockEvent()
{
    return ListedIDs(SkinLock, &BREventInfo::Arg2);
}

std::vector<std::int32_t> CheckMenuBgLockEvent()
{
    return ListedIDs(MenuBackgroundLock, &BREventInfo::Arg1);
}

std::vector<std::int32_t> CheckMenuBgBuyLockEvent()
{
    return ListedIDs(MenuBackgroundLock, &BREventInfo::Arg2);
}

std::vector<std::int32_t> CheckExclusiveLookLockEvent()
{
    std::vector<std::int32_t> looks;
    // Keeps the order of first appearance: 7, 3, 7 becomes 7, 3.
    for (const std::int32_t look : ListedIDs(ExclusiveLookLock, &BREventInfo::Arg1))
        if (std::ranges::count(looks, look) == 0)
            looks.push_back(look);
    return looks;
}

bool CheckGuildLockEvent()
{
    return CheckEvent(GuildLock);
}

bool CheckHeartHeaterLockEvent()
{
    return CheckEvent(HeartHeaterLock);
}

bool CheckGuildWarsOffEvent()
{
    return CheckEvent(GuildWarsLock);
}

bool CheckArtifactRandomStatUpgradeLockEvent()
{
    return CheckEvent(ArtifactUpgradeLock);
}

bool CheckArenaLockEvent(ContentsType type)
{
    return RunsFor(ArenaLock, ToInt(type));
}

bool CheckDungeonLockEvent(ContentsType type, std::int32_t season, std::int32_t floor)
{
    return RunsFor(FloorLock, ToInt(type), [&](const BREventInfo& event) {
        // The season must match exactly, but the floor is a lower bound: with season 3 and floor
        // 50, floor 50 and those above it close in season 3, while floor 49 and other seasons stay
        // open.
        return ArgumentToInt(event.Arg2) == season && floor >= ArgumentToInt(event.Arg3);
    });
}

// The stage comes before the group here, the reverse of CheckBossDungeonLockEvent. Both are plain
// integers, so the compiler does not notice a swap.
bool CheckOrdealDungeonLockEvent(std::int32_t stageIndex, std::int32_t groupID)
{
    return ClosesStage(OrdealLock, groupID, stageIndex);
}

bool CheckOrdealDungeonGroupLockEvent(std::int32_t groupID)
{
    // Stage 0 passes the test only if the lock starts at 0 or below. A lock that starts at stage 3
    // therefore leaves the group itself open.
    return ClosesStage(OrdealLock, groupID, 0);
}

bool CheckBossDungeonLockEvent(std::int32_t groupID, std::int32_t stageIndex)
{
    return ClosesStage(BossLock, groupID, stageIndex);
}

bool CheckHeroDungeonLockEvent(std::int32_t groupID, std::int32_t unitID)
{
    // Arg2 lists single heroes, so the group stays open to a hero that no running event lists for
    // it.
    return RunsFor(HeroDungeonLock, groupID, [&](const BREventInfo& event) { return ArgumentLists(event.Arg2, unitID); });
}

bool CheckLimitUnitLevelLockEvent()
{
    return !CheckEvent(HeroLevelWaiver);
}

bool CheckLimitContentsLevelLockEvent()
{
    return !CheckEvent(ContentLevelWaiver);
}

bool CheckDungeonEnableCoolTimeOff(std::int32_t season, std::int32_t floor)
{
    // Floors are listed one by one, unlike the lower bound of CheckDungeonLockEvent: a list of 10
    // and 20 does not cover 15.
    return RunsFor(CoolTimeWaiver, season, [&](const BREventInfo& event) { return ArgumentLists(event.Arg2, floor); });
}

} // namespace BMEvent
