#pragma once

#include "engine/flow/stream.h"
#include "framework/popups/popup_box_arg.h"

struct BRArenaBattleLog;
struct BRRanker;
struct BRResourceInfo;

// A new tier in any of the arenas.
struct PBPvpTierUp : PopupBoxArg {
    std::int32_t prevTier = 0;
    std::int32_t grade = 0;
    Subject<std::int32_t> completeSubject; // when the player has finished with it
};

// The end of a tag arena match.
struct PBTagArenaDungeonFinalResult : PopupBoxArg {
    std::vector<Ref<BRResourceInfo>> tagArenaReward;
    bool tagArenaFirstPlayReward = false; // the reward for the day's first match has gone to the mailbox
    Subject<std::int32_t> callEnd;        // when the popup has closed
};

// The battle log of the arena or the tag arena, and that of the world arena.
struct PBPvPReview : PopupBoxArg {
    std::vector<Ref<BRArenaBattleLog>> arenaBattleLog;
};

struct PBWorldArenaReview : PopupBoxArg {
    std::vector<Ref<BRArenaBattleLog>> arenaBattleLog;
};

// Their rankings.
struct PBPvPRank : PopupBoxArg {
    std::vector<Ref<BRRanker>> arenaBattleLog;
};

struct PBWorldArenaRank : PopupBoxArg {
    std::vector<Ref<BRRanker>> arenaBattleLog;
};
