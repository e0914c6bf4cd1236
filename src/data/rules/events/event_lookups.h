#pragma once

#include "engine/core/ref.h"

struct BRAttendanceEvent;
struct BREventInfo;

// What other running events tell the screens.
namespace BMEvent {

// The setting for fast repeat play in that mode, if an event gives one.
std::optional<std::int32_t> CheckAdventure5021(std::int32_t modeType);
// The level at which heroes fight in the tag arena, if an event caps it.
std::optional<std::int32_t> CheckTagArenaMaxLevel5022();
// The running season of relay missions.
std::optional<std::int32_t> CheckRelayMission();

std::vector<std::int32_t> GetRelayPackageEventGoodsIDList();
std::vector<std::int32_t> GetFiestaEventDungeonIDList();

// Words that the word filter is to refuse beside its own.
std::vector<std::string> GetEventSlang();
std::optional<std::string> TryGetEventChatNotice();

// The world arena's opening hours on today's weekday, whether they are running or not.
std::vector<Ref<BREventInfo>> TryGetWorldArenaEventTimeOnToday();
// Whether the world arena is open now.
bool CheckWorldArenaEventTime();

// Whether the seven-day, the four-day and the daily attendance have a reward waiting.
bool GetIsSevenDayEventAlram();
bool GetIsForeDayEventAlram();
bool GetIsAttendanceAlram();
// Whether the player has reached a day of that attendance whose reward he has not taken.
bool HasUnclaimedDay(const BRAttendanceEvent& attendance);

} // namespace BMEvent
