#pragma once

#include "engine/core/color.h"
#include "engine/core/date_time.h"
#include "engine/flow/stream.h"
#include "framework/popups/popup_box_arg.h"

// A toast.
struct PBPush : PopupBoxArg {
    OPENS(PopupboxPush)

    float pushTime = 2; // seconds until it closes itself
    std::string strDesc;
    Color colorDesc = Color::White();
};

// Holds the player back until the opener closes it or publishes on `_ack`.
struct PBNetWait : PopupBoxArg {
    OPENS(PopupboxNetWait)

    std::int32_t desc = -1; // -1 keeps the popup's own text
    Subject<std::int32_t> _ack;

    Stream<std::int32_t> OnAck() const { return _ack; }
};

// The wait for the game server's login.
struct PBResourceWaitUI : PopupBoxArg {
    OPENS(PopupboxWaitUI)

    std::int32_t stringID = 0;
};

struct PBWebView : PopupBoxArg {
    OPENS(PopupboxWebview)

    // Margins in screen pixels.
    std::int32_t left = 0;
    std::int32_t right = 0;
    std::int32_t top = 0;
    std::int32_t bottom = 0;
    std::string strUrl;
};

// The server has put the player out.
struct PBUserKick : PopupBoxArg {
    OPENS(PopupboxUserKick)

    std::string strDesc;
    std::int32_t strDescID = -1;             // shown when strDesc is empty
    DateTime endTime;                        // of a ban, on the server's clock
    Subject<std::int32_t> startBox;          // once it stands
    Subject<std::int32_t> subjectNoticePage; // the button of the notice page
    Subject<std::int32_t> subjectConfirm;    // however it closes
};
