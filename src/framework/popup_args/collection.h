#pragma once

#include "engine/flow/stream.h"
#include "framework/popups/popup_box_arg.h"

struct BRArtifactInfo;
struct BRSceneCard;

struct PBCollectionSceneCardDetail : PopupBoxArg {
    OPENS(PopupBoxCollectionSceneCardDetail)

    Ref<BRSceneCard> sceneCard; // may be a sample that the player doesn't own
};

struct PBCollectionUnitDetail : PopupBoxArg {
    OPENS(PopupBoxCollectionUnitDetail)

    std::int32_t unitID = 0;
    bool bMaxUnitInfo = true; // fully grown; otherwise as the player has the hero, or would get it
};

struct PBCollectionArtifactInfo : PopupBoxArg {
    OPENS(PopupboxCollectionArtifactInfo)

    Ref<BRArtifactInfo> artifact;
    Subject<std::int32_t> closeSubject; // the close button was pressed
    std::int32_t closeText = -1;        // -1 keeps the button's own
};

struct PBCollectionAccessoryInfo : PopupBoxArg {
    OPENS(PopupBoxCollectionAccessoryInfo)

    std::int32_t accessoryID = 0;
};
