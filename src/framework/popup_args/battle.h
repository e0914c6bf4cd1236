#pragma once

#include "engine/flow/stream.h"
#include "engine/scene/link.h"
#include "framework/popups/popup_box_arg.h"

class BasePlayUnit;
struct BRPartyInfo;
struct BRResourceInfo;

struct PBUnitIngameDetailProfile : PopupBoxArg {
    OPENS(PopupIngameUnitInfo)

    Link<BasePlayUnit> unitInfo;
    float originalTimeScale = 1; // comes back when the popup closes
};

struct PBSkillOnOff : PopupBoxArg {
    OPENS(PopupboxSkillOnOff)

    std::vector<Ref<BRPartyInfo>> partyInfo; // the popup writes the switches into these
    std::function<void()> saveAction;        // runs after that; may be none
};

// The state of a run of repeated battles.
struct PBDungeonRepeatStop : PopupBoxArg {
    OPENS(PopupboxDungeonRepeatStop)

    std::int32_t repeatCount = 0;
    std::int32_t repeatPlayCount = 0;
    std::vector<Ref<BRResourceInfo>> repeatReward;
    Subject<std::int32_t> repeatStopCallback; // the stop button, just before the popup closes
    std::int32_t winCount = 0;
    std::int32_t loseCount = 0;
};

// How many battles a run is to have.
struct PBDungeonRepeatSet : PopupBoxArg {
    OPENS(PopupboxDungeonRepeatSet)

    std::int32_t dungeonID = 0;
    Subject<std::int32_t> repeatCallback; // the chosen count
};

// What a whole run has brought.
struct PBDungeonRepeatResult : PopupBoxArg {
    OPENS(PopupboxDungeonRepeatResult)

    std::int32_t repeatCount = 0;
    std::int32_t repeatPlayCount = 0;
    std::vector<Ref<BRResourceInfo>> repeatReward;
    std::int32_t winCount = 0;
    std::int32_t loseCount = 0;
};
