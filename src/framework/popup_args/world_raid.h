#pragma once

#include "framework/popups/popup_box_arg.h"

struct WorldRaidInviteInfo;

struct PBWorldRaidInviteMessage : PopupBoxArg {
    Ref<WorldRaidInviteInfo> info;
};
