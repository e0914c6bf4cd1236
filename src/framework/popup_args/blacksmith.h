#pragma once
#include "framework/popups/popup_box_arg.h"

struct BRResourceInfo;

struct PBBlackSmithSlotOpen : PopupBoxArg {
    std::int32_t slot = 0;
};

struct PBBlackSmithMaterialSelect : PopupBoxArg {
    std::int32_t slot = 0;
};

struct PBBlackSmithMaterialSplit : PopupBoxArg {
    std::int32_t slot = 0;
    Ref<BRResourceInfo> resource; // a copy of the player's hero pieces: the popup changes its amount
};

struct PBBlackSmithArtifactManufactor : PopupBoxArg {
    std::int32_t slotIndex = 0;
};

struct PBUniqueArtifactManufactor : PopupBoxArg {
    std::int32_t unitID = 0;
};
