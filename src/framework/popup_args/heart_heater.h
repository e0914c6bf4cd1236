#pragma once

#include "engine/core/geometry.h"
#include "framework/popups/popup_box_arg.h"

struct BRHeartHeaterPassiveInfo;
struct BRHeartHeaterUnitInfo;

struct PBHeartHeaterDungeonInfo : PopupBoxArg {
    OPENS(PopupboxHeartHeaterDungeonInfo)

    std::int32_t pointIndex = 0;
};

// How a won battle has ended. The popup reports it, together with the chosen buff.
struct PBHeartHeaterDungeonBuffSelect : PopupBoxArg {
    OPENS(PopupBoxHeartHeaterDungeonBuffSelect)

    std::vector<Ref<BRHeartHeaterUnitInfo>> unitInfo, monsterInfo;
    std::string logdata;
    std::int32_t wave = 0;
};

struct PBHeartHeaterBuffTooltip : PopupBoxArg {
    OPENS(PopupBoxHeartHeaterBuffTooltip)

    Ref<BRHeartHeaterPassiveInfo> info;
    Vec2 position; // on the screen, in pixels
};
