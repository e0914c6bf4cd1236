/*
 * Gives readable names to the lock ids that BMEvent::CheckSystemFunctionOff is asked about, so
 * that callers need not use bare ids. The constants are grouped by the part of the game they
 * touch, not by id, and hold no state. While an event for a lock runs, the named function counts
 * as off; where the name states a rule or a limit, it is that rule which falls away.
 */
#pragma once

#include "base/enums/rewards/elockevent.h"

// The functions that a running event can switch off, by what each of them does. BMEvent::CheckSystemFunctionOff asks for one.
namespace SystemFunction {

using enum ELOCKEVENT;

// The story, and what is repeated
inline constexpr ELOCKEVENT SkippingTheFirstStage = LOCK_EVENT_ID_2;
inline constexpr ELOCKEVENT OpeningTimes = LOCK_EVENT_ID_3;
inline constexpr ELOCKEVENT HardMode = LOCK_EVENT_ID_55;
// Each season of the story rush has its own lock. The ids 26 and 29 are not neighbours, so the
// season cannot simply be added to the first.
inline constexpr ELOCKEVENT StoryRushOfSeason0 = LOCK_EVENT_ID_26;
inline constexpr ELOCKEVENT StoryRushOfSeason1 = LOCK_EVENT_ID_29;
// This names a condition and not a feature: locking it lifts the need for three stars and leaves
// repeating itself alone.
inline constexpr ELOCKEVENT RepeatsNeedThreeStars = LOCK_EVENT_ID_1;
inline constexpr ELOCKEVENT FastRepeats = LOCK_EVENT_ID_18;

// Other modes
inline constexpr ELOCKEVENT DimensionGapAutoClear = LOCK_EVENT_ID_47;
inline constexpr ELOCKEVENT HeartHeaterSeasonEnd = LOCK_EVENT_ID_59;
inline constexpr ELOCKEVENT HeartHeaterSkip = LOCK_EVENT_ID_60;
// Off means that the limit is lifted, so the number in the event matters only to code that reads
// its arguments.
inline constexpr ELOCKEVENT HeroDungeonStageLimit = LOCK_EVENT_ID_67; // its event names the most stages
inline constexpr ELOCKEVENT WorldRaid = LOCK_EVENT_ID_5;
inline constexpr ELOCKEVENT RaidsTogether = LOCK_EVENT_ID_6;
// Separate from RaidsTogether, so either kind of raid can be closed while the other stays open.
inline constexpr ELOCKEVENT LaterSoloRaids = LOCK_EVENT_ID_8;
inline constexpr ELOCKEVENT ArenaSkip = LOCK_EVENT_ID_46;
inline constexpr ELOCKEVENT TagArenaRewardsByRank = LOCK_EVENT_ID_43; // without it they go by tier

// Battles
inline constexpr ELOCKEVENT SavingSkillSwitches = LOCK_EVENT_ID_11;
inline constexpr ELOCKEVENT DealingFromABag = LOCK_EVENT_ID_32;
inline constexpr ELOCKEVENT RepeatingTheTarget = LOCK_EVENT_ID_44;
inline constexpr ELOCKEVENT PauseInTheBackground = LOCK_EVENT_ID_66;
inline constexpr ELOCKEVENT VoiceDelay = LOCK_EVENT_ID_63;
inline constexpr ELOCKEVENT FastVoices = LOCK_EVENT_ID_65;

// Heroes and items
inline constexpr ELOCKEVENT HigherTiers = LOCK_EVENT_ID_68;
inline constexpr ELOCKEVENT HeroSkins = LOCK_EVENT_ID_48;
// Further effects are reached by counting on from this id. No other name here uses 50 to 54, and
// 55 is already HardMode, so at most six effects fit before the ids collide.
inline constexpr ELOCKEVENT FirstSkinEffect = LOCK_EVENT_ID_49; // of one for each SkinCollecitonEffect
inline constexpr ELOCKEVENT ExclusiveLooks = LOCK_EVENT_ID_7;
inline constexpr ELOCKEVENT FusionSupport = LOCK_EVENT_ID_15;
inline constexpr ELOCKEVENT Filters = LOCK_EVENT_ID_13;
inline constexpr ELOCKEVENT WearersInTheInventory = LOCK_EVENT_ID_17;

// Summons, shops and videos
inline constexpr ELOCKEVENT TenSummons = LOCK_EVENT_ID_10;
inline constexpr ELOCKEVENT SummonEventCost = LOCK_EVENT_ID_62;
inline constexpr ELOCKEVENT EventShops = LOCK_EVENT_ID_4;
inline constexpr ELOCKEVENT Videos = LOCK_EVENT_ID_27;
// Independent of Videos, which has its own lock.
inline constexpr ELOCKEVENT RealVideosOnTestDevices = LOCK_EVENT_ID_31;
inline constexpr ELOCKEVENT LoadingVideosAhead = LOCK_EVENT_ID_33;

// The hub and its options
inline constexpr ELOCKEVENT NewDayNotice = LOCK_EVENT_ID_16;
inline constexpr ELOCKEVENT SpecialEvents = LOCK_EVENT_ID_61;
inline constexpr ELOCKEVENT HeroScale = LOCK_EVENT_ID_56;
inline constexpr ELOCKEVENT PictureMode = LOCK_EVENT_ID_58;
inline constexpr ELOCKEVENT Wallpapers = LOCK_EVENT_ID_69;
inline constexpr ELOCKEVENT LanguageChoice = LOCK_EVENT_ID_57;
inline constexpr ELOCKEVENT VoiceChoice = LOCK_EVENT_ID_64;
inline constexpr ELOCKEVENT ShortChatHistory = LOCK_EVENT_ID_12;

// Rankings
inline constexpr ELOCKEVENT Rankings = LOCK_EVENT_ID_19;
inline constexpr ELOCKEVENT ArenaRanking = LOCK_EVENT_ID_20;
inline constexpr ELOCKEVENT WorldArenaRanking = LOCK_EVENT_ID_21;
inline constexpr ELOCKEVENT BossRankings = LOCK_EVENT_ID_22;
inline constexpr ELOCKEVENT WorldRaidRanking = LOCK_EVENT_ID_24;
inline constexpr ELOCKEVENT OrdealRanking = LOCK_EVENT_ID_23; // of all towers, and then of each
// The five towers have consecutive ids from 38 to 42, but the lock for all towers, 23, lies apart
// from them and is not the base to count from.
inline constexpr ELOCKEVENT OrdealRanking1 = LOCK_EVENT_ID_38;
inline constexpr ELOCKEVENT OrdealRanking2 = LOCK_EVENT_ID_39;
inline constexpr ELOCKEVENT OrdealRanking3 = LOCK_EVENT_ID_40;
inline constexpr ELOCKEVENT OrdealRanking4 = LOCK_EVENT_ID_41;
inline constexpr ELOCKEVENT OrdealRanking5 = LOCK_EVENT_ID_42;
// Concerns the players listed in that ranking, and is a lock of its own beside the one for boss
// rankings.
inline constexpr ELOCKEVENT PlayersInTheGuildRaidRanking = LOCK_EVENT_ID_9;
inline constexpr ELOCKEVENT ServerGroupsInRankings = LOCK_EVENT_ID_25;

} // namespace SystemFunction
