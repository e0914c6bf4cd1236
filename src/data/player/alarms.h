#pragma once

#include "engine/core/ref.h"

struct MissionInfo;

// Whether a button shows its badge because there is something to claim or to do.
namespace BMUserInfo {

// One day of the fiesta event, or any day reached so far.
bool IsAlarmFiestaEvent(std::int32_t day);
bool IsAlarmFiestaEvent();

bool IsAlarmHeroPassAllWeekEvent();
bool IsAlarmHeroPassWeekEvent(std::int32_t groupID);
bool IsAlarmHeroPassDayEvent();

bool IsAlarmRelayMissionTab(std::int32_t groupID);
// Asks for the first unfinished group, and notes in BRLocalData which that is, or that all are finished.
bool IsAlarmRelayMission();

bool IsAlarmStoryRush(std::int32_t season);
// Whether no story-rush mission that the player holds is still to be received.
bool IsStoryRushComplete(std::int32_t season);
// The story-rush mission with the nearest target at or after that dungeon.
Ref<const MissionInfo> IsStoryRushMssionInfo(std::int32_t season, std::int32_t dungeonID);

// Any of the three below, for a player who is in a guild.
bool IsVisibleGuildAlarm();
bool IsVisibleGuildMissionAlarm();
bool IsVisibleGuildRaidAlarm();
bool IsVisibleGuildWarsAlarm();

} // namespace BMUserInfo
