#pragma once

#include "base/records/fwd.h"
#include "engine/flow/stream.h"
#include "framework/popups/popup_box_arg.h"

struct GuildBuffInfo;

// A text to edit: the guild's notice, or else the player's own word to the others.
struct PBGuildChangeText : PopupBoxArg {
    OPENS(PopupboxGuildChangeText)

    bool guildmasterComment = false;
};

// A level of a guild buff, to be started or reached.
struct PBBuyGuildbuff : PopupBoxArg {
    OPENS(PopupboxBuyGuildbuff)

    std::int32_t maxLevel = 0; // of all buffs
    Ref<const GuildBuffInfo> buffInfo;
    Subject<> subjectBuy; // the panel asks for it, and offers nothing else until it is answered
};

struct PBGuildBuffEnhance : PBBuyGuildbuff {
    OPENS(PopupboxGuildBuffEnhance)
};

// The next level of the guild's shop.
struct PBGuildShopLevelUp : PopupBoxArg {
    OPENS(PopupBoxGuildShopLevelUp)

    Subject<> subjectLevelUp; // the panel asks for it, and offers nothing else until it is answered
};

// Another member's request, to be supported.
struct PBSupportGuildItem : PopupBoxArg {
    OPENS(PopupboxSupportGuildItem)

    Ref<BRGuildResourceRequestInfo> requestInfo;
};
