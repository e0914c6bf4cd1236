#pragma once

#include "framework/popups/popup_box_arg.h"

struct BRPartyInfo;
struct BRUnitInfo;

// The team with which the player looks for an opponent.
struct PBWorldArenaMatchWaiting : PopupBoxArg {
    OPENS(PopupboxWorldArenaMatchWaiting)

    std::vector<Ref<BRUnitInfo>> unitInfo;   // in the order of the slots
    std::vector<Ref<BRPartyInfo>> partyInfo; // the slots that differ from the stored party
};
