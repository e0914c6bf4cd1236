#pragma once

#include "framework/popups/popup_box_arg.h"

struct BRSceneCard;

struct PBCollectionSceneCardDetail : PopupBoxArg {
    Ref<BRSceneCard> sceneCard; // may be a sample that the player doesn't own
};
