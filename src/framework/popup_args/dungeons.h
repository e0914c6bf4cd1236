#pragma once

#include "base/enums/modes/alien_type.h"
#include "engine/core/date_time.h"
#include "engine/flow/stream.h"
#include "framework/popups/popup_box_arg.h"

struct AlienRewardInfo;
struct BRAlienDungeonInfo;
struct BRAlienDungeonPlayRank;
struct BRDungeonMonsterData;
struct BRResourceInfo;

struct PBTrainingTowerCheckPointStartAnimation : PopupBoxArg {
    OPENS(PopupboxTrainingTowerCheckPointStartAnimation)

    Subject<std::int32_t> completeSubject; // when the animation ends
};

struct PBTrainingTowerCheckPointEndAnimation : PopupBoxArg {
    OPENS(PopupboxTrainingTowerCheckPointEndAnimation)

    bool bSave = false;
    std::int32_t DungeonID = 0;
    Subject<std::int32_t> completeSubject; // when the animation ends
};

struct PBAlienRankReward : PopupBoxArg {
    OPENS(PopupboxAlienRankReward)

    Ref<const AlienRewardInfo> rewardInfo;
    AlienType alienType{};
};

struct PBMonsterUnitInfo : PopupBoxArg {
    OPENS(PopupboxMonsterUnitInfo)

    Ref<const BRDungeonMonsterData> monsterInfo;
};

// The alien dungeon that the player has just found.
struct PBAlienBossAppear : PopupBoxArg {
    OPENS(PopupBoxAlienBossAppear)

    Ref<BRAlienDungeonInfo> dungeonInfo;
};

struct PBAlienBossStageInfo : PopupBoxArg {
    OPENS(PopupboxAlienBossStageInfo)

    Ref<BRAlienDungeonInfo> dungeonInfo;
    std::vector<Ref<BRAlienDungeonPlayRank>> vecRank;
};

// Asks how often a dungeon is to be repeated in the background. One of the two streams fires, with the chosen count.
struct PBBackGroundRepeatSet : PopupBoxArg {
    OPENS(PopupboxBackGroundRepeatSet)

    std::int32_t dungeonID = 0;
    std::int32_t dungeonClearTimeSec = 0; // of one play
    Subject<std::int32_t> repeatCallback, cancleCallback;
};

// Shows how far such a run has come, and offers to stop it.
struct PBBackGroundRepeatStop : PopupBoxArg {
    OPENS(PopupboxBackGroundRepeatStop)

    std::int32_t dungeonID = 0;
    std::int32_t repeatCount = 0;
    std::int32_t oneClearTimeSec = 0;
    Subject<std::int32_t> repeatStopCallback;
    DateTime endTime, startTime;
};

// What a boss dungeon that was repeated in the background has brought.
struct PBBackGroundRepeatResult : PopupBoxArg {
    OPENS(PopupboxBackGroundRepeatResult)

    std::int32_t dungeonID = 0;
    std::int32_t repeatPlayCount = 0;
    std::int32_t returnTicketCount = 0; // given back for the plays that were not made
    std::vector<Ref<BRResourceInfo>> repeatReward;
};

// A floor's chest that the player has not earned yet.
struct PBPopupboxStarFloorReward : PopupBoxArg {
    OPENS(PopupboxStarFloorReward)

    std::vector<Ref<BRResourceInfo>> reward;
    std::int32_t starIndex = 0; // the stars that it takes
};

struct PBDungeonSeasonSelect : PopupBoxArg {
    OPENS(PopupboxDungeonSeasonSelect)

    Subject<std::int32_t> selectCallback; // the chosen season
};
