/*
 * Numbers the kinds of server event and gives some of them a readable name. The enumerators carry
 * nothing but their number, so code that means a particular kind can use its alias in EventKind
 * instead. An alias is a compile-time constant of type EEVENT, so it compares directly with an
 * event's kind and can serve as a case label. The numbers have gaps, so they can't be used as
 * positions in a list.
 */
#pragma once

#include "engine/core/enum.h"

// The kinds of server event.
ENUM(EEVENT,
    EVENT_ID_101 = 101,
    EVENT_ID_102 = 102,
    EVENT_ID_103 = 103,
    EVENT_ID_104 = 104,
    EVENT_ID_105 = 105,
    EVENT_ID_1000 = 1000,
    EVENT_ID_1001 = 1001,
    EVENT_ID_1002 = 1002,
    EVENT_ID_1003 = 1003,
    EVENT_ID_1009 = 1009,
    EVENT_ID_1011 = 1011,
    EVENT_ID_1012 = 1012,
    EVENT_ID_1013 = 1013,
    EVENT_ID_1014 = 1014,
    EVENT_ID_1015 = 1015,
    EVENT_ID_1016 = 1016,
    EVENT_ID_1021 = 1021,
    EVENT_ID_2000 = 2000,
    EVENT_ID_3000 = 3000,
    EVENT_ID_3001 = 3001,
    EVENT_ID_3003 = 3003,
    EVENT_ID_4000 = 4000,
    EVENT_ID_4001 = 4001,
    EVENT_ID_5003 = 5003,
    EVENT_ID_5004 = 5004,
    EVENT_ID_5005 = 5005,
    EVENT_ID_5006 = 5006,
    EVENT_ID_5010 = 5010,
    EVENT_ID_5011 = 5011,
    EVENT_ID_5012 = 5012,
    EVENT_ID_5013 = 5013,
    EVENT_ID_5017 = 5017,
    EVENT_ID_5018 = 5018,
    EVENT_ID_5019 = 5019,
    EVENT_ID_5021 = 5021,
    EVENT_ID_5022 = 5022,
    EVENT_ID_6000 = 6000,
    EVENT_ID_6008 = 6008,
    EVENT_ID_7000 = 7000,
    EVENT_ID_8000 = 8000,
    EVENT_ID_8001 = 8001,
    EVENT_ID_8002 = 8002,
    EVENT_ID_8003 = 8003,
    EVENT_ID_8004 = 8004,
    EVENT_ID_8005 = 8005,
    EVENT_ID_8006 = 8006,
    EVENT_ID_8007 = 8007,
    EVENT_ID_8008 = 8008,
    EVENT_ID_8009 = 8009,
    EVENT_ID_8010 = 8010,
    EVENT_ID_8011 = 8011,
    EVENT_ID_8012 = 8012,
    EVENT_ID_8016 = 8016,
    EVENT_ID_8017 = 8017,
    EVENT_ID_8018 = 8018,
    EVENT_ID_8019 = 8019)

// What those stand for that several places ask for.
namespace EventKind {

using enum EEVENT;

// An alias adds no new value: a switch with cases for both HeroCube and EVENT_ID_103 doesn't
// compile.
inline constexpr EEVENT HeroCube = EVENT_ID_103;
inline constexpr EEVENT EquipmentSummon = EVENT_ID_105;
inline constexpr EEVENT Notice = EVENT_ID_1002;
inline constexpr EEVENT Welcome = EVENT_ID_1003;
inline constexpr EEVENT SevenDays = EVENT_ID_1009;
// Beginner, returnee and regular missions are separate kinds, 1013 to 1015, and a range check over
// them would miss MissionRelay at 1021 and TimedMissions at 5005.
inline constexpr EEVENT BeginnerMissions = EVENT_ID_1013;
inline constexpr EEVENT ReturneeMissions = EVENT_ID_1014;
inline constexpr EEVENT RegularMissions = EVENT_ID_1015;
inline constexpr EEVENT MissionRelay = EVENT_ID_1021;
inline constexpr EEVENT TestTools = EVENT_ID_4000;
inline constexpr EEVENT Trades = EVENT_ID_5003;
inline constexpr EEVENT TimedMissions = EVENT_ID_5005;
inline constexpr EEVENT PlayPoints = EVENT_ID_5010;
// Not the same kind as Notice: this is 5012 and that is 1002, so a check for one doesn't catch the
// other.
inline constexpr EEVENT Announcement = EVENT_ID_5012;

} // namespace EventKind
