/*
 * Books each finished play of a dungeon run and merges its rewards into one list, and for computed
 * plays sums chains and deaths and tells early when the needed wins are out of reach.
 */
#include "data/player/records/dungeon_repeat_play.h"

#include "base/enums/rewards/resource_type.h"
#include "content/tables/constants.h"
#include "data/player/records/br_post_resource_info.h"

namespace {

bool AddsUp(const Ref<BRResourceInfo>& reward)
{
    using enum ResourceType;
    const auto type = static_cast<ResourceType>(reward->Type1);
    return !reward.As<BRPostResourceInfo>() && type != Unit && type != Artifact && type != SceneCard && type != Accessory;
}

} // namespace

void DungeonRepeatPlay::AddCountAndReward(const std::vector<Ref<BRResourceInfo>>& gained)
{
    ++playCount;
    for (const auto& reward : gained) {
        const auto same = std::ranges::find_if(rewards, [&](const Ref<BRResourceInfo>& held) {
            return AddsUp(held) &&
                   std::tie(held->Type1, held->Type2, held->Type3) == std::tie(reward->Type1, reward->Type2, reward->Type3);
        });
        // What doesn't add up is kept as the same shared record. The first of a kind that does is
        // copied, because later plays add to its values and would otherwise change the caller's
        // record too.
        if (!AddsUp(reward))
            rewards.push_back(reward);
        else if (same == rewards.end())
            rewards.push_back(Ref<BRResourceInfo>::Make(*reward));
        else {
            (*same)->Value1 += reward->Value1;
            (*same)->Value2 += reward->Value2;
            (*same)->Value3 += reward->Value3;
        }
    }
}

void DungeonRepeatFastPlay::AddCount(std::int32_t chains, std::int32_t deaths)
{
    chainCount += chains;
    dieCount += deaths;
}

bool DungeonRepeatFastPlay::CheckFail() const
{
    // With 10 plays set, 7 done, 1 won and 5 wins needed, 3 < 4 holds and the run has failed.
    return repeatCount - playCount < BMResource::GetPRAXIMOMinWinCount() - winCount;
}
