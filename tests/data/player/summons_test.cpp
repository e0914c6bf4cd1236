/*
 * Tests summoning from the button press to the request sent to the server, along with the daily
 * limit, the choice cube's conditions, the order of slots and the free ticket's timer. The fixture
 * replaces the gacha table with three summons of equal price, starts daily season 5 and captures
 * outgoing calls. A test gives the player resources, calls Summon, and then looks either for a
 * popup or for the captured request.
 */
#include "base/enums/bm_error.h"
#include "base/enums/modes/season_type.h"
#include "base/enums/rewards/eevent.h"
#include "base/enums/rewards/resource_type.h"
#include "data/player/offers/choice_cube.h"
#include "data/player/offers/gacha_event.h"
#include "data/player/offers/summons.h"
#include "data/player/player_test.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "engine/core/ref.h"
#include "framework/actions/instant_summon.h"
#include "net/session/br_net_game_server.h"
#include "net/session/request_guard.h"
#include "support/popup_test.h"
#include "support/sent_calls.h"

using namespace BMUserInfo;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// These numbers are the GachaID values of the rows that the constructor writes; the two must be
// changed together.
constexpr std::int32_t Limited = 1;
constexpr std::int32_t Unlimited = 2;
constexpr std::int32_t ChoiceCube = 3;
// The same number as InstantSummon_ResourceType1 in the table, which makes this resource the
// ticket price.
constexpr auto Ticket = ResourceType{143};

class PlayerSummons : public PopupTest {
protected:
    void Summon(std::int32_t gachaID, bool ask, std::int32_t count)
    {
        // One test summons several times, and a guard still held from an earlier request would
        // stand in the way of the next.
        guard.Release();
        SendDimensionGachaInstantSummon(&lifetime, guard, gachaID, ask, count);
    }

    const Ref<SentCalls> sent = SentCalls::Of(BRNetGameServer::Instance());
    RequestGuard guard;

    // Each summon costs 1 ticket or 100 diamonds.
    PlayerSummons()
    {
        // The columns shared by all three rows, without braces of their own. It is inserted at {0}
        // below, where doubled braces stand for literal ones.
        const std::string rest = R"("ReSummonMinute":180,
            "InstantSummon_ResourceType1":143,"InstantSummon_ResourceType2":-1,"InstantSummon_ResourceVal1":1,
            "InstantDiamond_ResourceType1":21,"InstantDiamond_ResourceType2":-1,"InstantDiamond_ResourceVal1":100)";
        SetTable(UnitTables, "GachaList",
                 fmt::format(R"([{{"GachaID":1,"DayMaxCount":10,{0}}},{{"GachaID":2,{0}}},
                                                         {{"GachaID":3,"GachaSummonStyle":1,{0}}}])",
                             rest));
        InitData();
        StartSeason(SeasonType::Daily, 5);
    }

    // Summon, count and hero of the one request that was sent.
    std::array<std::int32_t, 3> TakeRequest()
    {
        EXPECT_EQ(sent->messages.size(), 1u);
        // The exchange empties the list, so the next call counts new requests alone. With nothing
        // sent, at(0) throws instead of reading past the end.
        auto message = std::move(std::exchange(sent->messages, {}).at(0));
        // The reads consume the message in sequence. A braced list is evaluated from left to
        // right, so the three values keep their order.
        return {message.Read<std::int32_t>(), message.Read<std::int32_t>(), message.Read<std::int32_t>()};
    }
};

} // namespace

TEST_F(PlayerSummons, AnInstantSummonIsPaidWithTicketsElseDiamondsElseLeadsToTheShop)
{
    // With neither tickets nor diamonds the player is asked a question, and no payment is tried.
    Summon(Unlimited, false, 1);
    EXPECT_EQ(Asked(), "PopupboxYesNo");

    AddResource(Amount(ResourceType::EventCash, 100));
    // Paying with diamonds needs a confirmation even when ask is false, so nothing is sent until
    // Yes is tapped.
    Summon(Unlimited, false, 1);
    Pass(0.5);
    EXPECT_THAT(ShownTexts(), Contains(HasSubstr("Summon once for diamonds")));
    EXPECT_TRUE(sent->messages.empty());
    Tap("Yes");
    // The -1 stands for no chosen hero.
    EXPECT_THAT(TakeRequest(), ElementsAre(Unlimited, 1, -1));

    AddResource(Amount(Ticket, 1));
    // Now that a ticket covers the price, ask decides: true brings up the cost question, false
    // sends the request at once.
    Summon(Unlimited, true, 1);
    EXPECT_EQ(Asked(), "PopupboxCostYesNo");
    Summon(Unlimited, false, 1);
    EXPECT_THAT(TakeRequest(), ElementsAre(Unlimited, 1, -1));
}

TEST_F(PlayerSummons, OnlyASummonWithALimitRunsOutAndOnlyForToday)
{
    // Ten summons reach the DayMaxCount of 10, but they count only for the summon that has a limit
    // and only when the record is from the current season, 5.
    for (const auto& [gacha, season, over] : {std::tuple(Unlimited, 5, false), {Limited, 4, false}, {Limited, 5, true}}) {
        AddGachaLimitInfo(New<BRGachaDaySummonsCount>({gacha, 10, season}));
        EXPECT_EQ(GetIsOverGachaLimitCurSeasonInfo(gacha), over);
    }
    // The player could pay, so the refusal below must come from the limit.
    AddResource(Amount(Ticket, 1));
    Summon(Limited, false, 1);
    EXPECT_EQ(Asked(), "PopupboxConfirm");
    EXPECT_TRUE(sent->messages.empty());
}

TEST_F(PlayerSummons, AChoiceCubeTellsItsFirstObstacle)
{
    using enum BMError;
    constexpr std::int32_t listedHero = 27;
    // Stores the cube's state anew and returns the first check that fails. The test clears one
    // obstacle at a time, so the expected errors also fix the order of the checks.
    const auto pick = [](std::int32_t hero, std::int32_t summons = 0) {
        AddGachaChoiceCubeInfo(New<BRGachaChoiceCubeInfo>({1, ChoiceCube, summons, hero}));
        return CheckChoiceCubeSummon(ChoiceCube);
    };
    EXPECT_EQ(pick(listedHero), Error_ChoiceCubeCanNotFoundEventInfo);
    RunEvent(EEVENT::EVENT_ID_103, "3");
    // Five summons are allowed in total: 7 used leave none, 4 used leave one.
    BMEvent::vecEventInfo().back()->Arg8 = "5";
    EXPECT_EQ(pick(-1), Error_ChoiceCubeNotSelectSummonUnit);
    EXPECT_EQ(pick(1), Error_ChoiceCubeNoHaveUnit);
    AddUnit(Hero(1, 1));
    EXPECT_EQ(pick(1), Error_ChoiceCubeNotEnoughHeroLevel);
    // Takes the place of the unit added before, which has the same first number, and raises the
    // hero to a sufficient level.
    AddUnit(Hero(1, 1, 60));
    // Hero 1 is owned and strong enough but is not on the cube's list.
    EXPECT_EQ(pick(1), Error_ChoiceCubeNoHaveSummonList);
    AddUnit(Hero(2, listedHero, 60));
    EXPECT_EQ(pick(listedHero, 7), Error_ChoiceCubeRemainSummonCountIsZero);
    EXPECT_EQ(pick(listedHero, 4), None);

    AddResource(Amount(Ticket, 1));
    Summon(ChoiceCube, false, 1);
    // For a choice cube the third value is the chosen hero instead of -1.
    EXPECT_THAT(TakeRequest(), ElementsAre(ChoiceCube, 1, listedHero));
}

TEST_F(PlayerSummons, ASummonOrdersItsSlotsAndRenewsByItsEventsEnd)
{
    using enum ResourceType;
    const auto gacha = New<BRDimensionGacha>({Limited, GetTime().AddHours(-2)});
    // AddDimensionGacha sorts the summons inside the object it is given, which is why their order
    // can be read from gacha afterwards.
    const auto storeWithSlot = [&](std::int32_t slot, ResourceType product) {
        gacha->vecSummon.push_back(New<BRDimensionGachaSummon>({.SlotID = slot, .ProductInfo = Amount(product, 1)}));
        AddDimensionGacha(gacha);
        return FieldOfEach(gacha->vecSummon, &BRDimensionGachaSummon::SlotID);
    };
    storeWithSlot(0, Gold);
    storeWithSlot(2, SceneCard);
    // Three slots stay in the order they were stored. The fourth triggers the arrangement by
    // product: pieces, unit, scene card, gold.
    EXPECT_THAT(storeWithSlot(3, Unit), ElementsAre(0, 2, 3));
    EXPECT_THAT(storeWithSlot(1, UnitPieces), ElementsAre(1, 3, 2, 0));

    RunEvent(EEVENT::EVENT_ID_103, "not a number");
    // An event whose argument is not a number belongs to no summon, and without an event there is
    // no end time.
    EXPECT_FALSE(gacha->GetGachaEndTime().IsSet());
    RunEvent(EEVENT::EVENT_ID_103, "1");
    // The last renewal was 2 hours ago and ReSummonMinute is 180, so 1 hour remains.
    EXPECT_EQ(gacha->GetGachaEndTime(), GetTime().AddHours(1));
    gacha->tmRenewLastGacha = GetTime();
    // A renewal now would last 3 hours, beyond the end of the event, so the event's end is used
    // instead.
    EXPECT_EQ(gacha->GetGachaEndTime(), BMEvent::vecEventInfo().back()->tmEnd);
}

TEST_F(PlayerSummons, TheNextFreeTicketWaitsAnHourAfterTheLast)
{
    DateTime due;
    EXPECT_TRUE(CheckGachaEventFreeEnableTime(due)) << "none was ever taken";
    // The hour is inclusive: after 59 minutes one is left, after exactly 60 the ticket is ready.
    // The due time is filled in either way.
    for (const auto& [minutesAgo, ready] : {std::pair(59, false), {60, true}}) {
        State().gachaEvent->LastGachaFreeRecvTime = GetTime().AddMinutes(-minutesAgo);
        EXPECT_EQ(CheckGachaEventFreeEnableTime(due), ready);
        EXPECT_EQ(due, GetTime().AddMinutes(60 - minutesAgo));
    }
}
