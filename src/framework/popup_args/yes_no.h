#pragma once

#include "engine/core/color.h"
#include "engine/flow/stream.h"
#include "framework/popups/popup_box_arg.h"

struct BRResourceInfo;

inline constexpr std::int32_t YesButtonText = 80;
inline constexpr std::int32_t NoButtonText = 81;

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
