/*
 * Turns the raw columns of guild rows into values that the game works with: type and value columns
 * become a resource, and colour channels become a Color.
 */
#include "data/rules/guild/guild_rows.h"

#include "base/records/account/br_resource_info.h"
#include "content/rows/resource_columns.h"
#include "engine/core/color.h"

namespace {

// A little under 1/255.
constexpr float ChannelStep = 0.0039215f;

} // namespace

Ref<BRResourceInfo> GuildAttendance::ToBRReource() const
{
    return ResourceOf(RewardType1, RewardType2, RewardType3, RewardValue1, RewardValue2, RewardValue3);
}

Color GuildMarkColor::ToColor() const
{
    // Scales 0 to 255 down to 0 to 1: 255 gives about 0.99998, so a full channel stays just below
    // 1. Alpha is fixed at 1.
    const auto channel = [](std::int32_t value) { return static_cast<float>(value) * ChannelStep; };
    return {channel(R), channel(G), channel(B), 1};
}

Ref<BRResourceInfo> GuildExchange::GetCost() const
{
    return ResourceOf(ResourceType1, ResourceType2, ExchangeCount);
}

Ref<BRResourceInfo> GuildExchange::GetReward() const
{
    return ResourceOf(RewardType1, RewardType2, RewardValue);
}

Ref<BRResourceInfo> GuildDungeonRewardGroup::ToBRResource() const
{
    return ResourceOf(resourceType1, resourceType2, resourceValue);
}
