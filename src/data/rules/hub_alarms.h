#pragma once

// What the hub, the quick menu and the world map ask before they show a badge.
namespace BMUserInfo {

// While its event runs, the first cube can be opened.
bool IsAlarmDimensionGacha();
// A ticket for the event box is held, or a free one waits.
bool IsAlarmGachaEvent();
// A reached day is unclaimed, of the daily attendance or of any attendance event.
bool IsAlarmAnyAttendance();

// The blacksmith has finished something; he has a slot with nothing in it.
bool HasFinishedSceneCardSlot();
bool HasFreeSceneCardSlot();

// How full the store of idle rewards is, from 0 to 100. None when it has no size.
std::optional<float> GetIdleRewardPercent();
// Whether a dungeon yields them, and their period has run out.
bool IsIdleRewardFull();

} // namespace BMUserInfo
