/*
 * Carries what an opener hands to three popups, each record naming its own popup through OPENS.
 */
#pragma once

#include "framework/popups/popup_box_arg.h"

struct DungeonData;

struct PBUnitGroupView : PopupBoxArg {
    OPENS(PopupboxUnitGroupView)

    std::int32_t groupID = -1; // -1 for all heroes
};

struct PBOrdealDungeonMonsterInfo : PopupBoxArg {
    OPENS(PopupboxOrdealDungeonMonsterInfo)

    Ref<const DungeonData> dungeonData;
};

// Here groupID starts at 0, unlike in PBUnitGroupView, where the default -1 stands for all heroes.
struct PBTrainingTowerSkip : PopupBoxArg {
    OPENS(PopupboxTrainingTowerSkip)

    std::int32_t groupID = 0;
    std::int32_t stageIndex = 0; // of the saved check point
};
