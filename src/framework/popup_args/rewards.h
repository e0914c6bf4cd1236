#pragma once

#include "content/rows/rows.h"
#include "framework/popups/popup_box_arg.h"

struct BRResourceInfo;
struct BRUnitInfo;
struct GachaUnitPieceResult;

struct PBGetReward : PopupBoxArg {
    OPENS(PopupboxGetReward)

    std::vector<Ref<BRResourceInfo>> resourceList;
    std::string strTitle; // empty for the usual one
};

struct PBGetRewardHeartHeater : PopupBoxArg {
    OPENS(PopupboxGetRewardHeartHeater)

    std::vector<Ref<BRResourceInfo>> resourceList;
};

struct PBGetRewardUnit : PopupBoxArg {
    OPENS(PopupboxGetRewardUnit)

    std::int32_t unitID = -1;
    Ref<BRResourceInfo> piece; // shown under the hero; may be none
};

// New heroes, one popup after the other.
struct PBGetListRewardUnit : PopupBoxArg {
    OPENS(PopupboxGetListRewardUnit)

    std::vector<std::int32_t> unitIDList;
    Ref<BRResourceInfo> piece;
};

struct PBHeroPieceSummonResult : PopupBoxArg {
    OPENS(PopupboxHeroPieceSummonResult)

    std::vector<Ref<BRUnitInfo>> list;
};

struct PBSelectBoxRecall : PopupBoxArg {
    OPENS(PopupboxSelectBoxRecall)

    std::int32_t unitID = 0; // the hero that the ticket is for, or -1 for any
};

// The chances of a pack of hero pieces.
struct PBUnitPiecePackRatio : PopupBoxArg {
    OPENS(PopupboxUnitPiecePackRatio)

    Rows<GachaUnitPieceResult> list;
};

struct PBUserRankUp : PopupBoxArg {
    OPENS(PopupBoxUserRankUp)

    std::int32_t prevRank = 0;
    std::int32_t nextRank = 0;
    std::int32_t famePoint = 0;
};

// A draw from the event box.
struct PBGetRewardGachaEvent : PopupBoxArg {
    OPENS(PopupboxGetRewardGachaEvent)

    std::vector<Ref<BRResourceInfo>> resourceList;
    std::int32_t grade = -1; // of the first reward: 1 and 2 are celebrated
};
