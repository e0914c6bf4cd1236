#pragma once

#include "base/records/fwd.h"
#include "engine/flow/stream.h"
#include "framework/popups/popup_box_arg.h"

// One of its subjects fires when it closes: the first only after the yes button.
struct PBSelectSummon : PopupBoxArg {
    OPENS(PopupboxSelectSummon)

    Subject<std::int32_t> subjectYes;
    Subject<std::int32_t> subjectNo;
};

// The question before the draw of a select summon is taken.
struct PBSelectSummonComplete : PBSelectSummon {
    OPENS(PopupboxSelectSummonComplete)

    Ref<BRResourceInfo> icon; // not shown
};

struct PBChoiceSummonHeroSelect : PopupBoxArg {
    OPENS(PopupBoxChoiceCubeSummonHeroSelect)

    std::int32_t selectUnitID = -1; // marked when the popup opens
    std::int32_t gachaID = -1;
};

struct PBDimensionGachaTimeReduce : PopupBoxArg {
    OPENS(PopupboxDimensionGachaTimeReduce)

    Ref<BRDimensionGacha> gacha;
};

struct PBPopupboxDimensionTimeOverGacha : PopupBoxArg {
    OPENS(PopupboxDimensionTimeOverGacha)

    std::int32_t gachaID = 0;
    Subject<std::int32_t> subjectTimeOverConfirm; // asks for the request: whoever sends it also opens the cube
};

// What an equipment summon has drawn.
struct PBAccessoryGachaResult : PopupBoxArg {
    OPENS(PopupboxAccessoryGachaResult)

    static constexpr std::int32_t ForVideo = -1;

    std::vector<Ref<BRResourceInfo>> gachaEquipItemList;
    std::vector<Ref<BRAccessoryInfo>> gachaAccessoryList; // the accessories among them, in the order of the draws
    std::int32_t gachaGroupID = ForVideo;
    Subject<std::int32_t> subjectSummon; // the group, when the player wants the same summon again
};

struct PBDimensionGachaRatioNotice : PopupBoxArg {
    OPENS(PopupboxDimensionGachaRatioNotice)

    bool eventGachaRatio = false; // show the chances of the event's summon
};

// The heroes among whom relay points buy one.
struct PBDimensionRelayPointHeroSelect : PopupBoxArg {
    OPENS(PopupBoxDimensionRelayPointHeroSelect)

    std::int32_t gachaID = 0;
    std::vector<std::int32_t> list;
};
