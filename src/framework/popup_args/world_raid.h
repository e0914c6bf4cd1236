#pragma once

#include "engine/core/geometry.h"
#include "framework/popups/popup_box_arg.h"

struct BRRoomUserInfo;
struct WorldRaidInviteInfo;

struct PBWorldRaidInviteMessage : PopupBoxArg {
    OPENS(PopupboxWorldRaidInviteMessage)

    static constexpr float Seconds = 20; // it waits for an answer
    Ref<WorldRaidInviteInfo> info;
};

// Another player of the wait room, whose card opens at a point of the screen.
struct PBWorldRaidUserInfo : PopupBoxArg {
    OPENS(PopupboxWorldRaidUserInfo)

    Ref<BRRoomUserInfo> userInfo;
    Vec2 screenPoint;
};
