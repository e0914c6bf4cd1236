/*
 * Chooses the popup for a set of rewards. Heroes take precedence: the helpers for them answer
 * whether they opened something, and where a list is the alternative it opens only after a false.
 * Each helper checks hideReward itself, so the callers needn't.
 */
#include "framework/popups/reward_popups.h"

#include "base/enums/rewards/resource_type.h"
#include "base/records/account/br_check_server_info.h"
#include "base/records/account/br_resource_info.h"
#include "content/texts/bm_string.h"
#include "framework/popup_args/notices.h"
#include "framework/popup_args/rewards.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/message_popups.h"

namespace BMPopupBox {

namespace {

using Rewards = std::vector<Ref<BRResourceInfo>>;

constexpr std::int32_t SentToMailText = 8740;
constexpr float SentToMailSeconds = 4;

std::vector<std::int32_t> HeroIDs(const Rewards& rewards)
{
    std::vector<std::int32_t> ids;
    // For a reward of type Unit, Type2 is the hero's id. Order and duplicates are kept.
    for (const auto& reward : rewards)
        if (reward->Type1 == ToInt(ResourceType::Unit))
            ids.push_back(reward->Type2);
    return ids;
}

// This and the next answer whether they had anything to show.
bool ShowFirstHero(const Rewards& rewards)
{
    const auto ids = HeroIDs(rewards);
    // While rewards are hidden this answers false, just as without a hero. The caller then goes on
    // to ShowList, which checks hideReward again and opens nothing.
    if (hideReward() || ids.empty())
        return false;
    const auto hero = Ref<PBGetRewardUnit>::Make();
    hero->unitID = ids.front();
    ShowPopupBox(hero);
    return true;
}

bool ShowAllHeroes(const Rewards& rewards)
{
    const auto heroes = Ref<PBGetListRewardUnit>::Make();
    heroes->unitIDList = HeroIDs(rewards);
    if (hideReward() || heroes->unitIDList.empty())
        return false;
    ShowPopupBox(heroes);
    return true;
}

template<class Arg> void ShowList(const Rewards& rewards, Ref<Arg> list = Ref<Arg>::Make())
{
    if (hideReward() || rewards.empty())
        return;
    list->resourceList = rewards;
    ShowPopupBox(list);
}

} // namespace

void ShowPopupboxReward(const Rewards& rewards)
{
    ShowPopupboxReward(rewards, std::string());
}

void ShowPopupboxReward(const Rewards& rewards, const std::string& title)
{
    // A hero replaces the list and its title: gold followed by heroes 5 and 9 shows hero 5 alone.
    if (ShowFirstHero(rewards))
        return;
    const auto list = Ref<PBGetReward>::Make();
    list->strTitle = title;
    ShowList(rewards, list);
}

void ShowPopupboxReward(const Rewards& rewards, const BRCheckServerInfo& changes, bool UsePostMessage)
{
    ShowPopupboxReward(rewards);
    // The toast depends on the posts alone, so it appears even if the rewards are empty or hidden.
    // Its duration can be set after the call because the popup opens in a later frame.
    if (UsePostMessage && !changes.vecAddPost.empty())
        ShowToast(BMString::GetString(SentToMailText))->pushTime = SentToMailSeconds;
}

void ShowPopupboxUnitReward(const Rewards& rewards)
{
    ShowAllHeroes(rewards);
}

void ShowPopupboxSelectGachaReward(const Rewards& rewards)
{
    // Here a single hero also goes through the popup for several.
    if (!ShowAllHeroes(rewards))
        ShowList<PBGetReward>(rewards);
}

void ShowPopupboxRewardHeartHeater(const Rewards& rewards)
{
    if (!ShowFirstHero(rewards))
        ShowList<PBGetRewardHeartHeater>(rewards);
}

} // namespace BMPopupBox
