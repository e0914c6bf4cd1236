#pragma once

#include "engine/flow/stream.h"
#include "framework/popups/popup_box_arg.h"

struct BRArtifactInfo;
struct BRUnitInfo;

struct PBArtifactInfo : PopupBoxArg {
    OPENS(PopupboxArtifactInfo)

    std::int32_t itemType = 0; // the EItemType of the hero's slot that is served; 0 for none
    Ref<BRArtifactInfo> artifact;
    Ref<BRUnitInfo> unitInfo;                     // whose slot it is; may be none
    bool bViewMode = false;                       // look only
    Subject<Ref<BRArtifactInfo>> enhanceCallBack; // a subscriber takes over the level-up button
};

// One that the blacksmith has made.
struct PBBossArtifactManufactorResult : PBArtifactInfo {
    OPENS(PopupboxBossArtifactManufactorResult)
};

struct PBArtifactList : PopupBoxArg {
    OPENS(PopupboxArtifactList)

    Ref<BRUnitInfo> unitInfo;         // whose slot is served; may be none
    std::int32_t itemType = -1;       // the EItemType of that slot
    Ref<BRArtifactInfo> artifactInfo; // with one, the list opens to level it up
};

struct PBArtifactRandomStatUpgrade : PopupBoxArg {
    OPENS(PopupBoxArtifactRandomStatUpgrade)

    std::int64_t artifactUID = -1;
};
