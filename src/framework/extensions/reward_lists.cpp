/*
 * Filters the gains of a change map for display and flattens the rewards of mail into one list.
 * The list for the idle panel starts from the general one, so a type hidden there is hidden in
 * both.
 */
#include "framework/extensions/reward_lists.h"

#include "base/enums/rewards/resource_type.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/social/br_post_info.h"

namespace BromExtentions {

namespace {

using enum ResourceType;

bool IsShownAsReward(const BRResourceInfo& gain)
{
    const auto type = static_cast<ResourceType>(gain.Type1);
    const bool isCounter = type == TrainingTowerStage || type == HardDungeonTicket || type == GuildExchangeCoinLimit;
    // Covers every number from TimeRewardGold to TimeRewardEnd, both included, so the enum's order
    // matters here.
    const bool isIdleStock = type >= TimeRewardGold && type <= TimeRewardEnd;
    // A gain of 5 is shown; 0 or -5 is not.
    return gain.Value1 > 0 && !isCounter && !isIdleStock;
}

} // namespace

std::vector<Ref<BRResourceInfo>> RewardDisplayList(const ChangeMap& gains)
{
    auto rewards = gains.Values();
    // Erases from a local list, so the change map keeps all its gains.
    std::erase_if(rewards, [](const auto& gain) { return !IsShownAsReward(*gain); });
    return rewards;
}

std::vector<Ref<BRResourceInfo>> RewardDisplayDungeonTimeRewardList(const ChangeMap& gains)
{
    auto rewards = RewardDisplayList(gains);
    std::erase_if(rewards, [](const auto& gain) {
        const auto type = static_cast<ResourceType>(gain->Type1);
        return type == Gold || type == LvUpMet || type == CharEXP || type == FamePoint;
    });
    return rewards;
}

std::vector<Ref<BRResourceInfo>> ToRewardList(const std::vector<Ref<BRPostInfo>>& mail)
{
    std::vector<Ref<BRResourceInfo>> rewards;
    // Keeps the order of the mail and adds nothing up: two letters with 100 gold each give two
    // entries.
    for (const auto& letter : mail)
        rewards.insert(rewards.end(), letter->vecRewardInfo.begin(), letter->vecRewardInfo.end());
    return rewards;
}

} // namespace BromExtentions
