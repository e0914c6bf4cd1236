/*
 * Follows one point event from both ends: deeds earn points on the server, and the client sees
 * them after fetching the events. Points count on two tracks, one that starts again each day and
 * one for the whole event, and each track has steps that can be claimed once points suffice. Some
 * tests talk to the server directly and read the refusal code, others press the steps and buttons
 * in the event box. The expected numbers rest on the sample player's starting points, so a change
 * to that player changes them too.
 */
#include "base/enums/bm_error.h"
#include "base/enums/modes/contents_type.h"
#include "base/enums/rewards/event_action.h"
#include "base/record_lists.h"
#include "base/records/events/br_action_event.h"
#include "content/rows/event_rows.h"
#include "content/tables/row_search.h"
#include "data/player/offers/events.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_post_client_info.h"
#include "data/rules/events/events.h"
#include "data/rules/heroes/growth.h"
#include "engine/core/text_id.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game/dungeons.h"
#include "net/protocol/game/events.h"
#include "net/protocol/game/heroes.h"
#include "net/protocol/game/items.h"
#include "net/protocol/game/purchases.h"
#include "net/protocol/game/session.h"
#include "net/protocol/game/summons.h"
#include "sample/server/core/handler.h"
#include "screens/events/point_track.h"
#include "support/piece_test.h"
#include "widgets/buttons/ui_button_move_scene.h"

namespace {

constexpr std::int32_t LongMarch = 1;
// Track numbers as the claim request carries them.
constexpr std::int32_t Daily = 1, Total = 2;

class PointEvents : public PieceTest {
protected:
    // Looks the record up anew at each call, so it shows the numbers of the latest fetch. The
    // event must already be among the player's data, as the result is used without a check.
    static const BRActionEvent& Event() { return *BMUserInfo::GetActionEvent(LongMarch); }
    static std::pair<std::int32_t, std::int32_t> Points() { return {Event().DailyPoint, Event().TotalPoint}; }

    // Points earned on the server are compared only after this, since the deed's own reply is not
    // relied on to bring them.
    void FetchEvents()
    {
        GameServer::CheckEventInfoReq();
        Settle();
    }

    // The code of the refusal, or 0.
    std::int32_t Claim(std::int32_t track, std::int32_t points)
    {
        GameServer::GetActionEventRewardReq(LongMarch, track, points);
        Settle();
        // Clears away whatever popup the answer opened, so that the next claim starts with none.
        BMPopupBox::CloseAllPopupBox();
        Settle();
        return TakeRefusal();
    }

    // A step counts as claimable when its glow is shown, so this tests what the player sees and
    // not the stored points.
    static std::vector<Link<PointTrackStep>> ClaimableSteps()
    {
        auto steps = Scene::Root().GetAllBelow<PointTrackStep>(SceneObject::Search::ShownOnly);
        std::erase_if(steps, [](const auto& step) { return !step->glow->IsShown(); });
        return {steps.begin(), steps.end()};
    }
};

TEST_F(PointEvents, PlayEarnsPointsUpToTheDaysLimitAndANewDayBeginsAtNone)
{
    Go(SceneType::EMenu);
    ASSERT_EQ(Points(), std::pair(65, 540));
    // The hero must be below the highest level and affordable to raise, or the request would be
    // refused and earn nothing.
    const auto hero = FindFirst(BMUserInfo::GetUnitList(), [](const BRUnitInfo& unit) {
        return !BMUnit::CheckMaxLevelUnit(unit) && BMUnit::CheckLevelUp(unit) == BMError::None;
    });
    ASSERT_TRUE(hero);
    GameServer::UnitLevelUpReq(hero->UID);
    FetchEvents();
    // One level earns 2 points on both tracks: 65 to 67 and 540 to 542.
    EXPECT_EQ(Points(), std::pair(67, 542));

    // Fifty clears would pass the daily limit of 100, so just 33 points count: 67 to 100, and 542
    // to 575. The limit thus holds back the total as well.
    OnServer([] { Server::Count(CollectionType::ContentsClearCount, ToInt(ContentsType::Dungeon), 50); });
    FetchEvents();
    EXPECT_EQ(Points(), std::pair(100, 575));

    // 1000 is more than the 575 points earned; 60 and 500 are within reach, but each can be taken
    // just once.
    EXPECT_NE(Claim(Total, 1000), 0);
    EXPECT_NE(Claim(Daily, 30), 0) << "it was taken before";
    EXPECT_EQ(Claim(Daily, 60), 0);
    EXPECT_EQ(Claim(Total, 500), 0);
    EXPECT_NE(Claim(Daily, 60), 0);
    Refresh();
    ExpectStoreMatchesAccount();

    Advance(TimeSpan::FromDays(1));
    FetchEvents();
    // The daily points fall to 0 overnight and the total stays. The daily step of 60 can then be
    // earned and taken again.
    EXPECT_EQ(Points(), std::pair(0, 575));
    OnServer([] { Server::Count(CollectionType::ContentsClearCount, ToInt(ContentsType::Dungeon), 50); });
    FetchEvents();
    EXPECT_EQ(Claim(Daily, 60), 0);
    EXPECT_NE(Claim(Total, 500), 0) << "the whole event's steps stay taken";
}

TEST_F(PointEvents, EachDeedEarnsWhatItsButtonPromises)
{
    constexpr std::int32_t ClearedStage = 1, ClearedTale = 10011, PlainHelmet = 10101, BaseCube = 1, SmithsSatchel = 1202;
    constexpr int Won = 1, Skipped = 3;
    // Each case holds a deed and the requests that perform it. The story stage has to be started
    // before it can be ended.
    const struct {
        EventAction deed;
        std::function<void()> play;
    } cases[] = {
        {EventAction::ActionType_StoryDungeon,
         [&] {
             GameServer::DungeonStartReq(ClearedStage, {});
             GameServer::DungeonEndReq(ClearedStage, Won, false, 0, "");
         }},
        {EventAction::ActionType_HeroDungeon, [&] { GameServer::HeroDungeonEndReq(ClearedTale, Skipped, false, ""); }},
        {EventAction::ActionType_ItemGradeUp, [&] { GameServer::ItemGradeUpReq(PlainHelmet, 1); }},
        {EventAction::ActionType_DimensionGacha, [&] { GameServer::DimensionGachaInstantSummonReq(BaseCube, 1, -1); }},
        {EventAction::ActionType_Shop, [&] { GameServer::BuyShopGoodsReq(SmithsSatchel, 1); }},
    };
    FetchEvents();
    // The deeds share one day, and the daily limit also caps the total. With 65 of 100 points at
    // the start, all cases together must earn no more than 35, or the last ones fall short of
    // their promise.
    for (const auto& [deed, play] : cases) {
        const auto before = Event().TotalPoint;
        play();
        Settle();
        EXPECT_EQ(TakeRefusal(), 0) << EnumName(deed);
        FetchEvents();
        // The promise is read from the event's own table, so a deed added above needs a row there.
        const auto promise =
            FindBy(BMResource::GetEventCollectionDefine(LongMarch), &EventCollectionDefine::actionType, ToInt(deed));
        EXPECT_EQ(Event().TotalPoint - before, promise->getPointValue) << EnumName(deed);
    }
}

TEST_F(PointEvents, AStepIsClaimedInItsFormOfTheEventBox)
{
    Go(SceneType::EMenu);
    Open("PopupBoxEventBox"_popup, nullptr);
    Press("Event3");
    Pass(1);
    EXPECT_TRUE(IsShown("PointBox"));
    // With 65 daily and 540 total points, the daily step of 60 and the total step of 500 are open;
    // the daily step of 30 was taken before.
    ASSERT_EQ(ClaimableSteps().size(), 2u);

    TakeRequests();
    const auto step = ClaimableSteps().front();
    step->btn->Press();
    // Pressed again before the reply has come, which must not send a second claim.
    step->btn->Press();
    Settle();
    EXPECT_EQ(std::ranges::count(TakeRequests(), "GetActionEventRewardReq"), 1);
    Press("Collect");
    EXPECT_EQ(ClaimableSteps().size(), 1u);
    ExpectStoreMatchesAccount();

    // Daily points rise from 65 to the limit of 100 and the total by the same 35, which brings
    // another step within reach while the form stays open.
    OnServer([] { Server::Count(CollectionType::ContentsClearCount, ToInt(ContentsType::Dungeon), 50); });
    FetchEvents();
    EXPECT_EQ(ClaimableSteps().size(), 2u) << "new points show at once";
}

TEST_F(PointEvents, TotalStepsThatNobodyClaimedComeByMailAfterTheEnd)
{
    // Moves the server's clock by exactly what is left of the event, so the unclaimed steps fall
    // due for mailing.
    OnServer([] { Server::Advance(Event().tmEnd - Server::Now()); });
    Refresh();
    FetchEvents();
    // The mail carries the text's number and not its words, so the subject is compared in that
    // form.
    const auto isLate = [subject = fmt::format("StringID {}", "servers.lateRewards"_text)](const auto& mail) {
        return mail->post->Subjects == subject;
    };
    EXPECT_EQ(std::ranges::count_if(BMUserInfo::State().PostInfo.Values(), isLate), 3)
        << "its own, and those of the two kinds of missions that ended meanwhile";
}

TEST_F(PointEvents, AWayThatWasRefusedCanBeTakenAgain)
{
    Go(SceneType::EMenu);
    Open("PopupBoxEventBox"_popup, nullptr);
    Press("Event3");
    Pass(1);
    const auto ways = Scene::Root().GetAllBelow<UIButtonMoveScene>(SceneObject::Search::ShownOnly);
    // The search result is used without a check, so the event must offer a way to the arena.
    const auto arena =
        *std::ranges::find_if(ways, [](const auto& way) { return way->moveScene == UIButtonMoveScene::ESceneType::ARENA; });
    RefuseNext("CheckArenaInfoReq");
    Touch(arena);
    ExpectMessage();
    // The same button is touched again without reopening the form: the refusal must not leave it
    // blocked.
    Touch(arena);
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EPvPEntrance);
}

} // namespace
