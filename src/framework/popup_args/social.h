#pragma once

#include "framework/popups/popup_box_arg.h"

struct BRUnitInfo;

// Another player's profile.
struct PBChatUserInfo : PopupBoxArg {
    OPENS(PopupboxChatUserInfo)

    std::int32_t AccountID = -1;
    std::string Nickname;
    std::int64_t Exp = -1;
    std::int32_t userRank = 0; // counts while Exp is -1
    std::string guildName;     // empty without a guild
    std::int32_t RepresentProfile = -1;
    std::int32_t SkinItemID = -1;
    std::vector<Ref<BRUnitInfo>> vecUnitInfo;
    bool bVisibleChatUserBlockBtn = false;

    std::int32_t GetTotalPower() const;
};
