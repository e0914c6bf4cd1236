#pragma once

#include "framework/popup_args/dialogs.h"

struct BRResourceInfo;

struct PBBlackSmithSlotOpen : PopupBoxArg {
    OPENS(PopupboxBlackSmithSlotOpen)

    std::int32_t slot = 0;
};

struct PBBlackSmithMaterialSelect : PopupBoxArg {
    OPENS(PopupBoxBlackSmithMaterialSelect)

    std::int32_t slot = 0;
};

struct PBBlackSmithMaterialSplit : PopupBoxArg {
    OPENS(PopupboxBlackSmithMaterialSplit)

    std::int32_t slot = 0;
    Ref<BRResourceInfo> resource; // a copy of the player's hero pieces: the popup changes its amount
};

struct PBBlackSmithArtifactManufactor : PopupBoxArg {
    OPENS(PopupboxBlackSmithArtifactManufactor)

    std::int32_t slotIndex = 0;
};

// Whether to pay for a work's end.
struct PBSceneCardSlotImmediateCommit : PBCostYesNo {
    OPENS(PopupBoxSceneCardSlotImmediateCommit)
};

struct PBUniqueArtifactManufactor : PopupBoxArg {
    OPENS(PopupboxUniqueArtifactManufactor)

    std::int32_t unitID = 0;
};
