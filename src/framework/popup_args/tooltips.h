#pragma once

#include "engine/core/geometry.h"
#include "framework/popups/popup_box_arg.h"

struct BRAccessoryInfo;
struct BRArtifactInfo;
struct BRResourceInfo;
struct BRUnitInfo;

// A `position` is the point of the screen that was touched, in pixels.

// Whichever is set is shown.
struct PBToolTip : PopupBoxArg {
    OPENS(PopupboxToolTip)

    Ref<BRArtifactInfo> brArtifactInfo;
    Ref<BRResourceInfo> brResourceInfo;
    Ref<BRUnitInfo> brUnitInfo; // the hero whose worn set pieces are counted
    Vec3 position;
    std::vector<Ref<BRResourceInfo>> brResourceList;
};

struct PBRewardInfo : PopupBoxArg {
    OPENS(PopupboxRewardInfo)

    Vec3 position;
    std::vector<Ref<BRResourceInfo>> brResourceList;
};

struct PBAccessoryStatTooltipUI : PopupBoxArg {
    OPENS(PopupboxAccessoryStatTooltipUI)

    Ref<BRAccessoryInfo> accessoryInfo;
    Vec3 position;
};

struct PBInformationTooltip : PopupBoxArg {
    OPENS(PopupBoxInformationTooltip)

    std::int32_t strID = 0;
    Vec2 pos; // the bubble's local position
    bool autoDestory = false;
};

struct PBHelpContent : PopupBoxArg {
    OPENS(PopupBoxHelpContent)

    std::vector<std::int32_t> strs; // a string id for each paragraph
};
