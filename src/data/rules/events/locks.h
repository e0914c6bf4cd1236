#pragma once

#include "base/enums/modes/contents_type.h"
#include "data/rules/events/functions.h"

// What running events switch off.
namespace BMEvent {

// Whether that function is switched off: one of SystemFunction, or its number.
bool CheckSystemFunctionOff(ELOCKEVENT function);
bool CheckSystemFunctionOff(std::int32_t function);
// The most stages that a hero dungeon offers, if an event limits them.
std::optional<std::int32_t> TryGetHeroDungeonStageMaxCount();

// The heroes and scene cards that the collection book leaves out, and (Arg1) those that cannot be chosen.
std::vector<std::int32_t> CheckUnitLockEvent();
std::vector<std::int32_t> CheckUnitLockEventArg1();
std::vector<std::int32_t> CheckSceneCardLockEvent();
std::vector<std::int32_t> CheckSceneCardLockEventArg1();
// The skins and menu backgrounds that are hidden, and (Buy) those that are not for sale.
std::vector<std::int32_t> CheckSkinLockEvent();
std::vector<std::int32_t> CheckSkinBuyLockEvent();
std::vector<std::int32_t> CheckMenuBgLockEvent();
std::vector<std::int32_t> CheckMenuBgBuyLockEvent();
// The exclusive looks that select boxes leave out, each once.
std::vector<std::int32_t> CheckExclusiveLookLockEvent();

// True while the feature is closed.
bool CheckGuildLockEvent();
bool CheckHeartHeaterLockEvent();
bool CheckGuildWarsOffEvent();
bool CheckArtifactRandomStatUpgradeLockEvent();
bool CheckArenaLockEvent(ContentsType type);
bool CheckDungeonLockEvent(ContentsType type, std::int32_t season, std::int32_t floor);
bool CheckOrdealDungeonLockEvent(std::int32_t stageIndex, std::int32_t groupID);
bool CheckOrdealDungeonGroupLockEvent(std::int32_t groupID);
bool CheckBossDungeonLockEvent(std::int32_t groupID, std::int32_t stageIndex);
bool CheckHeroDungeonLockEvent(std::int32_t groupID, std::int32_t unitID);

// True while the player's rank limits hero levels, or contents: that is, unless an event lifts the limit.
bool CheckLimitUnitLevelLockEvent();
bool CheckLimitContentsLevelLockEvent();
// True while the dungeons of that floor open without their cool time.
bool CheckDungeonEnableCoolTimeOff(std::int32_t season, std::int32_t floor);

} // namespace BMEvent
