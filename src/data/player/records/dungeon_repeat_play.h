#pragma once

#include "engine/core/ref.h"

struct BRResourceInfo;

// A run of plays of one dungeon. A repeatCount of 0 means that none is under way.
struct DungeonRepeatPlay {
    std::int32_t repeatCount = 0;
    std::int32_t playCount = 0;
    std::vector<Ref<BRResourceInfo>> rewards;
    std::int32_t winCount = 0;
    std::int32_t loseCount = 0;

    void Clear() { *this = {}; }
    bool IsRepeat() const { return repeatCount > 0; }
    bool IsEnded() const { return playCount >= repeatCount; }
    void AddWinLoseCount(bool win) { ++(win ? winCount : loseCount); }
    // Amounts of one thing are added up. What came by mail, and each hero, artifact, card and accessory, stays by itself.
    void AddCountAndReward(const std::vector<Ref<BRResourceInfo>>& gained);
};

// The same for plays that are computed without being shown.
struct DungeonRepeatFastPlay {
    std::int32_t repeatCount = 0;
    std::int32_t playCount = 0;
    std::int32_t winCount = 0;
    std::int32_t partyMaxCount = 0;
    std::int32_t chainCount = 0;
    std::int32_t dieCount = 0;

    void Clear() { *this = {}; }
    bool IsRepeat() const { return repeatCount > 0; }
    bool IsEnded() const { return playCount >= repeatCount; }
    void AddPlayCount() { ++playCount; }
    void AddWinLoseCount(bool win) { winCount += win; }
    void AddCount(std::int32_t chains, std::int32_t deaths);
    // Whether too few plays are left to win as many as a run needs.
    bool CheckFail() const;
};
