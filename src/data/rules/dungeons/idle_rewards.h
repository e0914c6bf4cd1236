#pragma once

#include "base/enums/rewards/resource_type.h"
#include "engine/core/date_time.h"

struct BRDungeonAutoPlayInfo;

// What piles up while the player is away.
namespace BMContents {

// The dungeon's timed rewards come once in so many seconds.
inline constexpr std::int32_t IdleStepSeconds = 5;

// The fractions by which the player's yield of a resource is raised now. Only gold and level-up material have any.
struct IdleBonus {
    float monthly = 0;
    float guild = 0;
    float skin = 0;
    bool hasGuildBuff = false;

    // The yield of so many minutes with so many steps each. Each bonus is cut to a whole number on its own.
    std::int64_t Raised(std::int64_t amount, std::int64_t minutes = 1, std::int64_t steps = 1) const;
};

IdleBonus GetIdleBonus(ResourceType type);
// Bought rewards gain nothing from skins.
IdleBonus GetFastRewardBonus(ResourceType type);

// When nothing more piles up.
DateTime GetIdleRewardEnd(const BRDungeonAutoPlayInfo& idle);
// Counts the whole steps up to that time, and moves the record's last update past them. Seconds that are left over stay.
std::int64_t TakeIdleSteps(BRDungeonAutoPlayInfo& idle, DateTime until, std::int32_t stepSeconds = IdleStepSeconds);

} // namespace BMContents
