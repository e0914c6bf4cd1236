/*
 * Sells and grants random equipment while a summon event runs. A paid summon checks the group,
 * then the purse, then pays and draws as often as the group's count says; a video brings one draw
 * without a price. Both share GrantDraws, so their odds are the same whatever the group.
 */
#include "sample/server/game/equipment_summons.h"

#include "base/enums/rewards/eevent.h"
#include "data/player/possessions/resources.h"
#include "data/rules/events/event_arguments.h"
#include "data/rules/events/event_list.h"
#include "data/rules/items/accessories.h"
#include "sample/server/core/handler.h"
#include "server/calls/game/accessories.h"

namespace Server {

namespace {

// The client offers the way to the shop for this code.
constexpr std::int32_t NoSummonResource = -610;

// A row of the table "equipment_odds": things of one kind that are equally likely, and their chance together in percent.
struct EquipmentOdds {
    std::int32_t Type = 0;
    std::vector<std::int32_t> IDs;
    double Percent = 0;

    FIELDS(Type, IDs, Percent)
};

// A group is on sale as long as a running event names it in its first argument.
std::vector<std::int32_t> GroupsOnSale()
{
    std::vector<std::int32_t> groups;
    for (const auto& event : BMEvent::TryGetEventTime(EventKind::EquipmentSummon))
        groups.push_back(BMEvent::ArgumentToInt(event->Arg1));
    return groups;
}

std::vector<Ref<BRResourceInfo>> GrantDraws(std::int32_t count)
{
    std::vector<Ref<BRResourceInfo>> drawn;
    for (; count > 0; --count) {
        // The row is drawn by its percentage, then one of its IDs evenly. A row of 10 percent with
        // four IDs gives each of them 2.5 percent.
        const auto odds = Draw(ServerTable<EquipmentOdds>("equipment_odds"), &EquipmentOdds::Percent);
        drawn.push_back(Ref<BRResourceInfo>::Make(odds->Type, Draw(odds->IDs), -1, 1));
    }
    Grant(drawn);
    return drawn;
}

} // namespace

std::vector<Ref<BRResourceInfo>> SummonEquipmentForVideo()
{
    Require(!GroupsOnSale().empty());
    return GrantDraws(1);
}

HANDLER(AccessoryGacha, std::int32_t group)
{
    Require(std::ranges::count(GroupsOnSale(), group) > 0);
    const auto cost = BMUnit::GetAccessoryGachaCost(group);
    // Asked before Pay, so that the client gets this code when the player can't afford the draw.
    Require(BMUserInfo::CompareResourceValue(*cost), NoSummonResource);
    Pay(*cost);
    const std::int32_t count = BMUnit::GetAccessoryGachaCount(group);
    Count(count == 1 ? EventAction::ActionType_AccessoryGacha_1st : EventAction::ActionType_AccessoryGacha_10st);
    const auto drawn = GrantDraws(count);
    Reply(Changes(), drawn);
}

} // namespace Server
