#pragma once

#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRActionEvent;
struct BREventInfo;

// The running events, and the changes to the player's action events.
struct BRCheckEventInfo {
    std::vector<Ref<BREventInfo>> vecEventInfo;
    std::vector<Ref<BRActionEvent>> vecAddActionEvent;
    std::vector<Ref<BRActionEvent>> vecChangeActionEvent;
    std::vector<Ref<BRActionEvent>> vecDelActionEvent;

    FIELDS(vecEventInfo, vecAddActionEvent, vecChangeActionEvent, vecDelActionEvent)
};
