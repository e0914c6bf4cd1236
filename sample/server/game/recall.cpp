/*
 * Works out what a hero's growth has cost, shows it on request, and on a recall pays it back and
 * resets him. ReturnsFor() serves both handlers, so the preview and the payment agree as long as
 * the hero is unchanged. Awakenings that are taken away are written down by account and hero,
 * which HasForgotten() reads later.
 */
#include "sample/server/game/recall.h"

#include "base/enums/heroes/e_item_type.h"
#include "content/rows/possessions/awakening_rows.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/awakening.h"
#include "data/rules/heroes/growth.h"
#include "data/rules/heroes/role_stats.h"
#include "data/rules/heroes/total_power.h"
#include "sample/server/core/handler.h"
#include "server/calls/game/recall.h"

// A recall takes a hero back to his beginnings, and returns what his growth has cost.
namespace Server {

namespace {

// Stands for a ticket that isn't bound to one hero. Otherwise the request must name the very hero
// who is recalled.
constexpr std::int32_t AnyHero = -1;
// Every hero may have this node without having paid for it.
constexpr std::int32_t FreeAwakening = 1002;

// By account and hero.
struct ForgottenAwakening {
    std::vector<std::int32_t> partsIDs;

    FIELDS(partsIDs)
};

Ref<ForgottenAwakening> ForgottenBy(std::int32_t heroID)
{
    return Shared<ForgottenAwakening>(fmt::format("{}/{}", AccountID(), heroID));
}

// What his levels, tiers and awakenings have cost. His grade stays.
std::vector<Ref<BRResourceInfo>> ReturnsFor(const BRUnitInfo& hero)
{
    std::vector<Ref<BRResourceInfo>> returns;
    const auto add = [&](const std::vector<Ref<BRResourceInfo>>& costs) {
        std::ranges::copy(costs, std::back_inserter(returns));
    };
    // The costs are asked for a copy that grows step by step, so the hero himself stays as he is.
    const auto younger = Ref<BRUnitInfo>::Make(hero);
    // A hero of level 4 gets back the steps from levels 1, 2 and 3. At level 1 the loop adds
    // nothing.
    for (younger->Level = 1; younger->Level < hero.Level; ++younger->Level)
        add(BMUnit::GetLevelUpCost(*younger));
    for (younger->Tier = 0; younger->Tier < hero.Tier; ++younger->Tier)
        add(BMUnit::GetTierUpCost(*younger));
    for (const auto& node : hero.vecAwakenInfo)
        if (node->AwakenID != FreeAwakening)
            add(BMUnit::GetUnitAwakenPartsOpenCost(hero.ID, node->AwakenID));
    return Combined(returns);
}

// The awakening rewards that he has claimed stay claimed.
void ForgetAwakening(BRUnitInfo& hero)
{
    // The IDs must be noted before the nodes are erased below. The check keeps an ID from being
    // listed twice when a hero is awakened and recalled again.
    for (const auto& node : hero.vecAwakenInfo)
        if (node->AwakenID != FreeAwakening && !HasForgotten(hero.ID, node->AwakenID))
            ForgottenBy(hero.ID)->partsIDs.push_back(node->AwakenID);
    std::erase_if(hero.vecAwakenInfo, [](const auto& node) { return node->AwakenID != FreeAwakening; });
    for (const auto& stat : BMUnit::GetUnitAwakenRoleStatList(hero.ID))
        State().vecAwakenStat.Remove(stat->awakenRoleStatID);
}

// Slots may have closed and conditions lapsed.
void TakeOffSceneCards(BRUnitInfo& hero)
{
    for (const auto& slot : hero.vecEquipInfo)
        if (slot->ItemType >= ToInt(EItemType::SceneCardSlot1) && slot->ItemType <= ToInt(EItemType::SceneCardSlot3))
            slot->ItemKey = -1;
}

} // namespace

bool HasForgotten(std::int32_t heroID, std::int32_t partsID)
{
    return std::ranges::count(ForgottenBy(heroID)->partsIDs, partsID) > 0;
}

HANDLER(UnitRecallRecvRewardList, std::int32_t unitID)
{
    Reply(ReturnsFor(*Require(FindBy(BMUserInfo::GetUnitList(), &BRUnitInfo::ID, unitID), NotOwned)));
}

HANDLER(UnitRecall, std::int64_t uid, std::int32_t ticketHero)
{
    const auto hero = OwnHero(uid);
    Require(ticketHero == AnyHero || ticketHero == hero->ID);
    // This has to come before the reset, as a hero of level 1 and tier 0 without paid awakenings
    // has nothing to return. Such a hero is refused before the ticket is paid.
    const auto returns = ReturnsFor(*hero);
    Require(!returns.empty());
    Pay(ResourceType::HeroRecallTicket, ticketHero, 1);
    Grant(returns);

    hero->Level = 1;
    hero->Tier = 0;
    ForgetAwakening(*hero);
    TakeOffSceneCards(*hero);
    // The power is stored with the hero, so it is summed anew after everything that counts towards
    // it has been reset.
    hero->TotalPower = Truncate(BMUnit::GetTotalPower(hero));
    Reply(Changes(), State().vecAwakenStat.Values());
}

} // namespace Server
