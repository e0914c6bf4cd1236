#pragma once

#include "base/records/fwd.h"
#include "framework/popups/popup_box_arg.h"

// A defence slot of either guild, with its parties and their heroes.
struct PBGuildWarsPvpInfo : PopupBoxArg {
    OPENS(PopupboxGuildWarsPvpInfo)

    Ref<BRGuildWarsPvpIndex> pvpIndex;
    std::vector<Ref<BRPartyInfo>> partyInfo;
    std::vector<Ref<BRUnitInfo>> unitInfo;
};

// The members of both guilds, by their damage in the war's dungeon.
struct PBGuildWarsPveInfo : PopupBoxArg {
    OPENS(PopupboxGuildWarsPveInfo)

    std::vector<Ref<BRGuildWarsUserPveRank>> myGuildRank;
    std::vector<Ref<BRGuildWarsUserPveRank>> matchGuildRank;
};

// The war that has just ended, and its rewards.
struct PBGuildWarsResult : PopupBoxArg {
    OPENS(PopupboxGuildWarsResult)

    Ref<BRGuildWarsMatch> info;
    std::vector<Ref<BRResourceInfo>> resourceList;
};

struct PBGuildWarsRecord : PopupBoxArg {
    OPENS(PopupboxGuildWarsRecord)

    Ref<BRGuildWarsMatch> prevRecord;
    std::vector<Ref<BRGuildWarsMatch>> totalRecord;
    std::vector<Ref<BRGuildWarsRank>> guildRank;
};

// The war buffs that the guild has now.
struct PBGuildWarsBuffSelect : PopupBoxArg {
    OPENS(PopupboxGuildWarsBuffSelect)

    std::vector<std::int32_t> buffs;
};

// Those that are marked in the list of all war buffs.
struct PBGuildWarsBuffInfo : PopupBoxArg {
    OPENS(PopupboxGuildWarsBuffInfo)

    std::vector<std::int32_t> buffs;
};
