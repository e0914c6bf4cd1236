#pragma once

#include "engine/core/color.h"
#include "engine/flow/stream.h"
#include "framework/popup_args/confirm.h"
#include "framework/popup_args/yes_no.h"
#include "framework/popups/popup_box_arg.h"

struct BRResourceInfo;

struct PBMaterialConfirm : PBConfirm {
    OPENS(PopupboxMaterialConfirm)

    std::vector<Ref<BRResourceInfo>> resourceList;
};

struct PBCostYesNo : PBYesNo {
    OPENS(PopupboxCostYesNo)

    Ref<BRResourceInfo> cost;
};

struct PBMaterialYesNo : PBYesNo {
    OPENS(PopupboxMaterialYesNo)

    std::vector<Ref<BRResourceInfo>> resourceList;
};

struct PBCloseGame : PBYesNo {
    OPENS(PopupBoxCloseGame)
};

// A question with two ways to agree. Exactly one of its subjects fires, with 0, when it closes.
struct PBYesYesNo : PopupBoxArg {
    OPENS(PopupboxYesYesNo)

    Color colorTitle = Color::White();
    std::string strTitle;
    std::string strDesc;
    std::int32_t strYesBtn = YesButtonText;
    std::int32_t strYesBtn1 = YesButtonText;
    std::int32_t strNoBtn = NoButtonText;
    Subject<std::int32_t> subjectYes;
    Subject<std::int32_t> subjectYes1;
    Subject<std::int32_t> subjectNo;
    Ref<BRResourceInfo> icon;
};

// A choice among resources. Closing it without a choice says nothing.
struct PBResourceSelect : PopupBoxArg {
    OPENS(PopupboxResourceSelect)

    Subject<Ref<BRResourceInfo>> onSelect;
    std::vector<Ref<BRResourceInfo>> list;
};
