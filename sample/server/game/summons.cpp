#include "data/player/offers/summons.h"
#include "content/rows/summon_rows.h"
#include "data/player/offers/choice_cube.h"
#include "data/rules/events/summon_events.h"
#include "data/rules/summons/summon_lists.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/summon_odds.h"
#include "server/calls/game/summons.h"

// The cubes. Each opens for free when its wait is over, and for a price at any time, which leaves the wait as it is.
namespace Server {

namespace {

constexpr std::int32_t BaseCube = 1;
constexpr std::int32_t FestivalCube = 2;
constexpr std::int32_t TimedSummon = 0;
constexpr std::int32_t BoughtSummon = 1;
constexpr std::int32_t TenSummons = 10;

// A row's RelayPointType.
constexpr std::int32_t HeroByChance = 1;
constexpr std::int32_t HeroByChoice = 2;

// A row of the table "summon_cubes".
struct CubeTerms {
    std::int32_t GachaID = 0;
    std::int32_t RelayPoints = -1; // summons for a guaranteed hero
    std::vector<std::int32_t> RelayHeroes;
    std::int32_t ChosenPieces = 0;          // what a choice cube gives for each summon
    std::vector<Ref<BRResourceInfo>> Gifts; // the two cards beside a single summon

    FIELDS(GachaID, RelayPoints, RelayHeroes, ChosenPieces, Gifts)
};

const auto& AllTerms()
{
    return ServerTable<CubeTerms>("summon_cubes");
}

void PayForSteps(const GachaListInfo& row, std::int32_t steps)
{
    Pay(row.Reduce_ResourceType1, row.Reduce_ResourceType2, std::int64_t{row.Reduce_ResourceVal1} * steps);
}

// The player's records for one cube. They are made when they are first needed, and start anew with their day or event.
struct Standing {
    explicit Standing(std::int32_t gachaID)
    {
        today = BMUserInfo::GetGachaLimitInfo(gachaID);
        if (!today || today->Season != Season())
            BMUserInfo::AddGachaLimitInfo(today = Ref<BRGachaDaySummonsCount>::Of({gachaID, 0, Season(), Now()}));
        points = State().gachaRelayPoint.Get(gachaID);
        if (!points)
            BMUserInfo::AddGachaRelayPoint(points = Ref<BRPairInt2>::Of({gachaID, 0}));
        const auto terms = FindBy(AllTerms(), &CubeTerms::GachaID, gachaID);
        const std::int32_t kind = terms ? BMContents::GetGachaInfo(gachaID)->RelayPointType : 0;
        BMUserInfo::AddGachaRelayPointGauge(gauge = Ref<BRIntIntInt>::Of({gachaID, terms ? terms->RelayPoints : -1, kind}));
        choice = ChoiceOf(gachaID);
    }

    static Ref<BRGachaChoiceCubeInfo> ChoiceOf(std::int32_t gachaID)
    {
        const auto offer = FindBy(BMEvent::GetHeroGachaEventInfo(), &HeroGachaEventInfo::gachaID, gachaID);
        const bool isCounted = offer && BMContents::IsChoiceCube(gachaID);
        const std::int32_t season = isCounted ? SeasonAt(SeasonType::Daily, offer->data->tmStart)->iSeasonValue : -1;
        auto choice = FindBy(State().gachaChoiceCubeInfo, &BRGachaChoiceCubeInfo::gachaID, gachaID);
        if (!choice || choice->season != season)
            choice = Ref<BRGachaChoiceCubeInfo>::Of({.season = season, .gachaID = gachaID});
        BMUserInfo::AddGachaChoiceCubeInfo(choice);
        return choice;
    }

    bool HasFullGauge(std::int32_t kind) const
    {
        return gauge->third == kind && gauge->second > 0 && points->second >= gauge->second;
    }

    Ref<BRGachaDaySummonsCount> today;
    Ref<BRPairInt2> points;
    Ref<BRIntIntInt> gauge;
    Ref<BRGachaChoiceCubeInfo> choice;
};

// A cube whose event runs.
struct Cube : Standing {
    explicit Cube(std::int32_t gachaID)
        : Standing(gachaID),
          terms(Require(FindBy(AllTerms(), &CubeTerms::GachaID, gachaID))),
          row(BMContents::GetGachaInfo(gachaID))
    {
        Require(BMEvent::CheckChoiceCubeEvent(gachaID), BMError::Error_ChoiceCubeCanNotFoundEventInfo);
    }

    // In tickets, or else in diamonds.
    void PayFor(std::int32_t summons) const
    {
        const bool hasTickets =
            BMUserInfo::CompareGachaResourceValue(*row, summons) == CheckGachaSummonResourceType::InstantSummon;
        Pay(hasTickets ? *row->GetInstantSummonResource(summons) : *row->GetInstantDiamondResource(summons));
    }

    Ref<BRResourceInfo> DrawOne(bool isPaid) const
    {
        if (BMContents::IsChoiceCube(row->GachaID)) {
            ++choice->summonCount;
            return Ref<BRResourceInfo>::Make(ResourceType::UnitPieces, choice->summonHeroID, -1, terms->ChosenPieces);
        }
        if (HasFullGauge(HeroByChance)) {
            points->second -= gauge->second;
            return HeroReward(Draw(terms->RelayHeroes));
        }
        ++points->second;
        return DrawSummon(row->GachaID != BaseCube, isPaid);
    }

    // Grants the draws, and leaves them in the cube's slots for the cards.
    void Open(std::int32_t summons, bool isPaid, bool startsWait, std::int32_t chosenHero) const
    {
        if (BMContents::IsChoiceCube(row->GachaID)) {
            Require(BMUserInfo::CheckChoiceCubeSummon(row->GachaID));
            Require(chosenHero == choice->summonHeroID);
            Require(BMUserInfo::TryGetChoiceCubeSummonCountInfo(row->GachaID)->remainCount >= summons,
                    BMError::Error_ChoiceCubeRemainSummonCountIsZero);
        }
        std::vector<Ref<BRResourceInfo>> products;
        for (std::int32_t i = 0; i < summons; ++i) {
            products.push_back(GrantSummoned(DrawOne(isPaid)));
            Count(CollectionType::GachaOpenCount, row->GachaID); // at once: only the very first goes to somebody new
        }
        if (summons == 1) {
            Grant(terms->Gifts);
            products = {terms->Gifts.at(0).Clone(), products.front(), terms->Gifts.at(1).Clone()};
        }
        Fill(products, startsWait);
        today->SummonsCount += summons;
        today->LastSummonsTime = Now();
    }

    void Fill(const std::vector<Ref<BRResourceInfo>>& products, bool startsWait) const
    {
        // Fetched, so that the change set has it even when the same is drawn twice.
        const auto former = BMUserInfo::GetDimensionGacha(row->GachaID) ? OwnCube(row->GachaID) : nullptr;
        const auto cube = Ref<BRDimensionGacha>::Make();
        cube->ID = row->GachaID;
        cube->tmRenewLastGacha = startsWait ? Now()
                                 : former   ? former->tmRenewLastGacha
                                            : Now().AddMinutes(-row->ReSummonMinute - 1);
        for (const auto& product : products)
            cube->vecSummon.push_back(Ref<BRDimensionGachaSummon>::Of(
                {.GachaID = cube->ID, .SlotID = cube->GetGachaCount() + 1, .SoldOut = true, .ProductInfo = product}));
        BMUserInfo::AddDimensionGacha(cube);
    }

    Ref<const CubeTerms> terms;
    Ref<const GachaListInfo> row;
};

} // namespace

// With id -1 it only enters the summon screen. The reply's four records are then those of no cube; the client stores them all
// the same, and so does the account.
HANDLER(JoinDimensionGacha, std::int32_t gachaID, std::int32_t action, std::int32_t chosenHero)
{
    if (gachaID == -1) {
        const Standing none(gachaID);
        return Reply(Changes(), none.today, none.points, none.gauge, none.choice);
    }
    const Cube cube(gachaID);
    if (action == BoughtSummon) {
        Require(BMUserInfo::GetIsOverGachaLimitCurSeasonInfo(gachaID) && cube.row->ReduceMinute > 0);
        PayForSteps(*cube.row, cube.row->ReSummonMinute / cube.row->ReduceMinute);
    } else {
        Require(action == TimedSummon && BMUserInfo::IsCubeReady(gachaID) &&
                !BMUserInfo::GetIsOverGachaLimitCurSeasonInfo(gachaID));
    }
    cube.Open(1, /*isPaid=*/action == BoughtSummon, /*startsWait=*/true, chosenHero);
    Reply(Changes(), cube.today, cube.points, cube.gauge, cube.choice);
}

HANDLER(DimensionGachaInstantSummon, std::int32_t gachaID, std::int32_t summons, std::int32_t chosenHero)
{
    const Cube cube(gachaID);
    Require((summons == 1 || summons == TenSummons) && !BMUserInfo::GetIsOverGachaLimitCurSeasonInfo(gachaID));
    cube.PayFor(summons);
    if (summons == TenSummons && BMEvent::CheckEventEnable5019(gachaID))
        State().gachaSummonFreeEvent = Ref<BRGachaSummonFreeEvent>::Of({gachaID, Now()});
    cube.Open(summons, /*isPaid=*/true, /*startsWait=*/false, chosenHero);
    Reply(Changes(), cube.points, cube.gauge, cube.today, State().gachaSummonFreeEvent, cube.choice);
}

// Only the last step may reach beyond the end of the wait.
HANDLER(DimensionGachaReduceMinute, std::int32_t gachaID, std::int32_t steps)
{
    const auto waiting = OwnCube(gachaID);
    const auto row = BMContents::GetGachaInfo(gachaID);
    const auto minutes = [&](std::int32_t count) { return 1.0 * count * row->ReduceMinute; };
    Require(steps > 0 && row->ReduceMinute > 0 && minutes(steps - 1) <= row->ReSummonMinute);
    Require(Now().AddMinutes(minutes(steps - 1)) < waiting->GetGachaEndTime(), BMError::Error_CheckTimeReduceOver);
    PayForSteps(*row, steps);
    waiting->tmRenewLastGacha = waiting->tmRenewLastGacha.AddMinutes(-minutes(steps));
    Reply(Changes());
}

HANDLER(SelectGachaChoiceCubeSummonHero, std::int32_t gachaID, std::int32_t heroID)
{
    Require(BMContents::IsChoiceCube(gachaID));
    Require(BMEvent::CheckChoiceCubeEvent(gachaID), BMError::Error_ChoiceCubeCanNotFoundEventInfo);
    Require(BMUserInfo::IsChoiceCubeSummonableUnit(heroID));
    const auto choice = Standing::ChoiceOf(gachaID);
    choice->summonHeroID = heroID;
    Reply(choice);
}

HANDLER(GachaRelayPointTypeSelectList, std::int32_t gachaID)
{
    Reply(Require(FindBy(AllTerms(), &CubeTerms::GachaID, gachaID))->RelayHeroes);
}

HANDLER(GachaRelayPointTypeChoiceUnit, std::int32_t gachaID, std::int32_t heroID)
{
    const Cube cube(gachaID);
    Require(cube.HasFullGauge(HeroByChoice) && std::ranges::count(cube.terms->RelayHeroes, heroID) > 0);
    cube.PayFor(1);
    cube.points->second -= cube.gauge->second;
    GrantSummoned(HeroReward(heroID));
    Count(CollectionType::GachaOpenCount, gachaID);
    Reply(Changes(), cube.points, cube.gauge);
}

// The login tells of the gauges before the first summon.
WHEN(Created)
{
    for (const auto& terms : AllTerms())
        Standing{terms->GachaID};
}

WHEN(TimePasses)
{
    for (const auto& terms : AllTerms())
        if (BMContents::IsChoiceCube(terms->GachaID))
            Standing::ChoiceOf(terms->GachaID);
}

// The base cube is ready. That of the festival waits, and has the points for a hero.
WHEN(MadeVeteran)
{
    const Cube festival(FestivalCube);
    const auto& gifts = festival.terms->Gifts;
    festival.Fill({gifts.at(0).Clone(), AsReceived(HeroReward(3)), gifts.at(1).Clone()}, /*startsWait=*/true);
    festival.points->second = festival.gauge->second;
    Standing(BaseCube).points->second = 17;
}

} // namespace Server
