#include "content/rows/possessions/unit_info.h"
#include "content/rows/summon_rows.h"
#include "data/rules/events/summon_events.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/heroes/premium_heroes.h"
#include "data/rules/summons/summon_lists.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/summon_odds.h"
#include "server/calls/game/heroes.h"
#include "server/calls/game/summons.h"

// Heroes whom the player has seen before he takes them: the select summon, and the premium heroes.
namespace Server {

namespace {

constexpr std::int32_t HeroesInDraw = 5;

// The draw that the player has been shown last.
struct SelectSummonDraw {
    std::int32_t gachaID = -1;
    std::vector<std::int32_t> heroIDs;

    FIELDS(gachaID, heroIDs)
};

// So many different heroes of a rareness, out of those that the base cube has.
void AddHeroes(std::vector<std::int32_t>& heroIDs, std::int32_t rareness, std::int32_t count)
{
    auto left = Filtered(SummonOdds(/*isEventCube=*/false, /*isPaid=*/false), [rareness](const GachaRatioNotice& line) {
        return line.UnitID != -1 && BMUnit::GetUnitInfo(line.UnitID)->Rareness == rareness;
    });
    for (; count > 0; --count) {
        const auto line = Draw(left);
        heroIDs.push_back(line->UnitID);
        std::erase(left, line);
    }
}

} // namespace

// The row's two result types are the heroes of the highest rareness and of the next.
HANDLER(SelectGachaInstantSummon, std::int32_t gachaID)
{
    const auto row = Require(BMContents::GetGachaSelectSummonInfo(gachaID));
    Require(BMEvent::CheckChoiceCubeEvent(gachaID));
    const auto draw = Own<SelectSummonDraw>();
    *draw = {gachaID, {}};
    AddHeroes(draw->heroIDs, 2, Between(row->ResultType_0_MinCount, row->ResultType_0_MaxCount));
    AddHeroes(draw->heroIDs, 1, Between(row->ResultType_1_MinCount, row->ResultType_1_MaxCount));
    AddHeroes(draw->heroIDs, 0, HeroesInDraw - CountOf(draw->heroIDs));

    std::vector<Ref<BRResourceInfo>> shown;
    for (const std::int32_t heroID : draw->heroIDs)
        shown.push_back(AsReceived(HeroReward(heroID)));
    Reply(shown);
}

HANDLER(SelectGachaReward, std::int32_t gachaID)
{
    const auto draw = Require(Find<SelectSummonDraw>(AccountID()));
    Require(draw->gachaID == gachaID);
    for (const std::int32_t heroID : draw->heroIDs)
        GrantSummoned(HeroReward(heroID));
    Count(CollectionType::GachaOpenCount, gachaID, CountOf(draw->heroIDs));
    Erase<SelectSummonDraw>(AccountID());
    State().selectGachaList.push_back(Ref<BRSelectGacha>::Of({gachaID, Now()}));
    Reply(Changes(), State().selectGachaList);
}

HANDLER(CreatePremiumUnit, std::int32_t heroID)
{
    const auto recipe = Require(FindBy(BMUnit::GetPremiumUnitList(), &PremiumUnitCreateInfo::ResultUnitID, heroID));
    Pay({recipe->GetCost1(), recipe->GetCost2()});
    Grant(*HeroReward(heroID));
    Reply(Changes());
}

} // namespace Server
