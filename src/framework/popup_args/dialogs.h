#pragma once

#include "engine/core/color.h"
#include "engine/flow/stream.h"
#include "framework/popups/popup_box_arg.h"

struct BRResourceInfo;

inline constexpr std::int32_t YesButtonText = 80;
inline constexpr std::int32_t NoButtonText = 81;

// A message with one button.
struct PBConfirm : PopupBoxArg {
    OPENS(PopupboxConfirm)

    std::string strDesc;
    std::int32_t strDescID = -1;          // shown when strDesc is empty
    Subject<std::int32_t> startBox;       // once the text stands
    Subject<std::int32_t> subjectConfirm; // however it closes
};

struct PBMaterialConfirm : PBConfirm {
    OPENS(PopupboxMaterialConfirm)

    std::vector<Ref<BRResourceInfo>> resourceList;
};

// A question. Exactly one of its subjects fires, when it closes.
struct PBYesNo : PopupBoxArg {
    OPENS(PopupboxYesNo)

    // What subjectNo carries.
    static constexpr std::int32_t Dismissed = 0;
    static constexpr std::int32_t NoButton = 1;

    Color colorTitle = Color::White();
    std::string strTitle;
    std::string strDesc;
    std::int32_t strYesBtn = YesButtonText;
    std::int32_t strNoBtn = NoButtonText;
    Subject<std::int32_t> subjectYes;
    Subject<std::int32_t> subjectNo;
    Ref<BRResourceInfo> icon; // shown beside the text; may be none
    bool isYesALoss = false;  // then its button warns, and does not invite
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
