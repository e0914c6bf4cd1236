#pragma once

#include "engine/flow/stream.h"
#include "framework/popups/popup_box_arg.h"

struct BRSceneCard;
struct BRUnitInfo;

struct PBSceneCardInfo : PopupBoxArg {
    OPENS(PopupboxSceneCardInfo)

    Ref<BRUnitInfo> unitInfo;  // whose slot is served; may be none
    std::int32_t itemType = 0; // the EItemType of that slot; 0 for none
    Ref<BRSceneCard> sceneCard;
    Subject<Ref<BRSceneCard>> enhanceCallBack; // a subscriber takes over the level-up button
    bool view = false;                         // the close button is shown
    bool bViewMode = false;                    // look only
};

struct PBSceneCardList : PopupBoxArg {
    OPENS(PopupboxSceneCardList)

    Ref<BRUnitInfo> unitInfo;   // whose slot is served; may be none
    std::int32_t itemType = 0;  // the EItemType of that slot
    Ref<BRSceneCard> sceneCard; // with one, the list opens to level it up
};

// For the level-up of a scene card, and for its result, which reads only the card.
struct PBSceneCardEnhance : PopupBoxArg {
    OPENS(PopupboxSceneCardEnhance)

    Ref<BRSceneCard> sceneCard;
    std::vector<Ref<BRSceneCard>> materialList;
    Subject<> subjectEnhance; // the player orders it
};

// Its outcome.
struct PBSceneCardEnhanceResult : PBSceneCardEnhance {
    OPENS(PopupboxSceneCardEnhanceResult)
};
