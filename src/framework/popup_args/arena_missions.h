#pragma once

#include "framework/popups/popup_box_arg.h"

// A win-point mission that has not been reached yet.
struct PBArenaAttackWinPointMissionReward : PopupBoxArg {
    OPENS(PopupboxArenaAttackWinPointMissionReward)

    std::int32_t missionID = -1;
};
