/*
 * Fills the popups that announce rewards, new heroes, recall tickets and the chances of a piece
 * pack. Four variants of the reward list pass through one helper and differ in number and kind of
 * rewards. The other arguments name heroes by id, and the chances are read from the rules.
 */
#include "framework/popup_args/rewards.h"
#include "data/rules/summons/summons.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

// Takes the list by value and moves it on, so a caller's own list stays unchanged.
Ref<PopupBoxArg> Rewarding(std::vector<Ref<BRResourceInfo>> rewards)
{
    const auto list = Ref<PBGetReward>::Make();
    list->resourceList = std::move(rewards);
    return list;
}

Ref<PopupBoxArg> Rewards()
{
    using enum ResourceType;
    // Starts from the shared materials and adds one artifact, one accessory, one card and two
    // select boxes.
    auto rewards = Materials();
    rewards.insert(rewards.end(), {Amount(Artifact, 1, 30105), Amount(Accessory, 1, 40103), Amount(SceneCard, 1, 50005),
                                   Amount(SelectBox, 2, 1)});
    return Rewarding(rewards);
}

Ref<PopupBoxArg> OneReward()
{
    return Rewarding({Amount(ResourceType::Gold, 24'000)});
}

Ref<PopupBoxArg> ManyRewards()
{
    std::vector<Ref<BRResourceInfo>> rewards;
    // Four chains of six grades give 24 entries. The grade is added to the chain's first id while
    // the amount falls, so the first chain runs from six of 10101 to one of 10106.
    for (const std::int32_t chain : {10101, 10201, 10301, 10401})
        for (std::int32_t grade = 0; grade <= 5; ++grade)
            rewards.push_back(Amount(ResourceType::Item, 6 - grade, chain + grade));
    return Rewarding(rewards);
}

Ref<PopupBoxArg> CardRewards()
{
    std::vector<Ref<BRResourceInfo>> cards;
    for (const std::int32_t id : {50001, 50002, 50004, 50005, 50008})
        cards.push_back(Ref<BRResourceInfo>::Make(ResourceType::SceneCard, id, -1, 0, 1, id == 50008));
    return Rewarding(cards);
}

Ref<PopupBoxArg> NewHero()
{
    const auto hero = Ref<PBGetRewardUnit>::Make();
    hero->unitID = 14;
    // The pieces carry the same hero id as the line above; change both together.
    hero->piece = Amount(ResourceType::UnitPieces, 10, 14);
    return hero;
}

Ref<PopupBoxArg> NewHeroes()
{
    const auto heroes = Ref<PBGetListRewardUnit>::Make();
    heroes->unitIDList = {42, 1, 85};
    return heroes;
}

// Both variants set a hero id: the unnamed one passes -1, and "nobody" passes 85.
template<std::int32_t heroID> Ref<PopupBoxArg> RecallTicket()
{
    const auto ticket = Ref<PBSelectBoxRecall>::Make();
    ticket->unitID = heroID;
    return ticket;
}

Ref<PopupBoxArg> PackChances()
{
    const auto pack = Ref<PBUnitPiecePackRatio>::Make();
    pack->list = BMResource::GetGachaUnitPieceResult(1);
    return pack;
}

const Popups popups{
    {"PopupboxGetReward"_popup, Rewards},
    {"PopupboxGetReward"_popup, OneReward, "one"},
    {"PopupboxGetReward"_popup, ManyRewards, "many"},
    {"PopupboxGetReward"_popup, CardRewards, "cards"},
    {"PopupboxGetRewardUnit"_popup, NewHero},
    {"PopupboxGetListRewardUnit"_popup, NewHeroes},
    {"PopupboxSelectBoxRecall"_popup, RecallTicket<-1>},
    {"PopupboxSelectBoxRecall"_popup, RecallTicket<85>, "nobody"},
    {"PopupboxUnitPiecePackRatio"_popup, PackChances},
};

} // namespace
} // namespace Examples
