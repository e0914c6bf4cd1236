#pragma once

#include "engine/flow/stream.h"
#include "framework/popups/popup_box_arg.h"

struct BRArenaBattleLog;
struct BRRanker;
struct BRResourceInfo;

// A new tier in any of the arenas.
struct PBPvpTierUp : PopupBoxArg {
    explicit PBPvpTierUp(EPopupboxType popup) : popup(popup) {}
    EPopupboxType Popup() const override { return popup; }

    const EPopupboxType popup;
    std::int32_t prevTier = 0;
    std::int32_t grade = 0;
    Subject<std::int32_t> completeSubject; // when the player has finished with it
};

// The end of a tag arena match.
struct PBTagArenaDungeonFinalResult : PopupBoxArg {
    OPENS(PopupboxTagArenaDungeonFinalResult)

    std::vector<Ref<BRResourceInfo>> tagArenaReward;
    bool tagArenaFirstPlayReward = false; // the reward for the day's first match has gone to the mailbox
    Subject<std::int32_t> callEnd;        // when the popup has closed
};

// The battle log of the arena or the tag arena, and that of the world arena.
struct PBPvPReview : PopupBoxArg {
    OPENS(PopupboxPvPReview)

    std::vector<Ref<BRArenaBattleLog>> arenaBattleLog;
};

struct PBTagArenaReview : PBPvPReview {
    OPENS(PopupboxTagArenaReview)
};

struct PBWorldArenaReview : PopupBoxArg {
    OPENS(PopupboxWorldArenaReview)

    std::vector<Ref<BRArenaBattleLog>> arenaBattleLog;
};

// Their rankings.
struct PBPvPRank : PopupBoxArg {
    OPENS(PopupboxPvPRank)

    std::vector<Ref<BRRanker>> arenaBattleLog;
};

struct PBTagPvPRank : PBPvPRank {
    OPENS(PopupboxTagPvPRank)
};

struct PBWorldArenaRank : PopupBoxArg {
    OPENS(PopupboxWorldArenaRank)

    std::vector<Ref<BRRanker>> arenaBattleLog;
};
