#pragma once

#include "base/enums/modes/alien_type.h"
#include "engine/flow/stream.h"
#include "framework/popups/popup_box_arg.h"

struct AlienRewardInfo;
struct BRDungeonMonsterData;

struct PBTrainingTowerCheckPointStartAnimation : PopupBoxArg {
    Subject<std::int32_t> completeSubject; // when the animation ends
};

struct PBTrainingTowerCheckPointEndAnimation : PopupBoxArg {
    bool bSave = false;
    std::int32_t DungeonID = 0;
    Subject<std::int32_t> completeSubject; // when the animation ends
};

struct PBAlienRankReward : PopupBoxArg {
    Ref<const AlienRewardInfo> rewardInfo;
    AlienType alienType{};
};

struct PBMonsterUnitInfo : PopupBoxArg {
    Ref<const BRDungeonMonsterData> monsterInfo;
};
