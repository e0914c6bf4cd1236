/*
 * Drives the event box through its tabs and buttons as a player would, then checks the requests
 * that went out, the popups and texts shown, and the player's stored data. Open begins each visit
 * with a fresh box and throws away the requests this caused, so a later TakeRequests sees just
 * what the test did. Some steps go past the screen and call the server directly, to show that the
 * server keeps the rules by itself. Clock changes stand in for days passing, and carry over to the
 * later steps of the same test.
 */
#include "content/rows/event_rows.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/scene_cards.h"
#include "engine/ui/controls/toggle.h"
#include "framework/popup_args/events.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"
#include "net/protocol/game/scene_cards.h"
#include "sample/server/core/handler.h"
#include "screens/events/event_box_tab.h"
#include "support/game_test.h"
#include "widgets/events/attendance_days.h"

using testing::Contains, testing::ElementsAre, testing::IsEmpty, testing::SizeIs;

namespace {

// A veteran before the event box.
class EventForms : public GameTest {
protected:
    // Identifies the trade behind the first trade button: five presses there raise this record's
    // BuyCount to 5.
    static constexpr std::int32_t FirstTrade = 5;

    // Chooses a tab by its displayed text. A text that matches no tab presses nothing and reports
    // nothing, so a misspelt name fails later, in the checks of the test.
    void Open(std::string_view tabName)
    {
        BMPopupBox::CloseAllPopupBox();
        Settle();
        BMPopupBox::ShowPopupBox(Ref<PBEventBox>::Make());
        Settle();
        for (const auto& tab : Scene::Root().GetAllBelow<EventBoxTab>(SceneObject::Search::ShownOnly))
            if (tab->nameText->text()->Text() == tabName)
                tab->Object()->Get<Toggle>()->Press();
        Settle();
        TakeRequests();
    }

    static std::vector<Link<AttendanceDay>> Days()
    {
        return Scene::Root().GetAllBelow<AttendanceDay>(SceneObject::Search::ShownOnly);
    }

    // Gives the shown buttons of one name in the order the search finds them. Tests pick a row by
    // its position in this list, so the order of the rows matters to them.
    static std::vector<Link<SceneObject>> All(std::string_view name)
    {
        std::vector<Link<SceneObject>> found;
        for (const auto& button : Scene::Root().GetAllBelow<Button>(SceneObject::Search::ShownOnly))
            if (button->Object()->name == name)
                found.push_back(button->Object());
        return found;
    }
};

} // namespace

TEST_F(EventForms, AnAttendanceEventGivesTheDueDayOnce)
{
    // The first tuple is spelled out because the element type is deduced from it; the braces after
    // it could not be deduced alone.
    for (const auto& [tab, request, days] :
         {std::tuple("Spring Gifts", "AttendanceEvent2RewardReq", 7u), {"Old Friends", "GetAttendanceEventRewardReq", 4u}}) {
        SCOPED_TRACE(tab);
        Open(tab);
        ASSERT_THAT(Days(), SizeIs(days));
        // Each day is pressed although just one is due, so the single request expected below
        // proves that the others send nothing.
        for (const auto& day : Days())
            day->dayBtn->Press();
        Settle();
        EXPECT_THAT(TakeRequests(), ElementsAre(request));
        // Positions count from zero: the second day is the one due today, and the third must wait.
        // After the clock moves a day, position 2 becomes due.
        EXPECT_TRUE(Days()[1]->dayComplete->IsShown());
        EXPECT_FALSE(Days()[2]->dayBtn->IsUsable());
    }
    ExpectStoreMatchesAccount();

    // After a refusal the day can be claimed again, and a new day shows while the form is open.
    Advance(TimeSpan::FromDays(1));
    Settle();
    EXPECT_TRUE(Scene::Root().FindBelow("Event30")->FindBelow("Alarm")->IsShown());
    RefuseNext("GetAttendanceEventRewardReq");
    // The first press meets the refusal and the second goes through, which works only if the
    // refusal leaves the day open to another press.
    for (int attempt = 0; attempt < 2; ++attempt) {
        Days()[2]->dayBtn->Press();
        Settle();
    }
    EXPECT_TRUE(Days()[2]->dayComplete->IsShown());
}

TEST_F(EventForms, ATradeIsMadeAsOftenAsItsEventAllows)
{
    Open("Night Market");
    const auto trade = [this] {
        All("TradeBtn").front()->Get<Button>()->Press();
        Settle();
        BMPopupBox::ClosePopupBox("PopupboxGetReward"_popup);
        Settle();
    };
    const auto gold = BMUserInfo::GetResourceIntValue(ResourceType::Gold);
    // Five trades at 20000 gold each take 100000 in all and leave 0 of 5.
    for (std::int32_t made = 1; made <= 5; ++made)
        trade();
    EXPECT_EQ(BMUserInfo::GetSceneCardManufactureEvent(FirstTrade)->BuyCount, 5);
    EXPECT_EQ(BMUserInfo::GetResourceIntValue(ResourceType::Gold), gold - 5 * 20000);
    EXPECT_THAT(ShownTexts(), Contains("0/5 left"));
    ExpectStoreMatchesAccount();

    TakeRequests();
    // A sixth press, beyond the limit, must stay on the client. The check for no requests below
    // covers this press and the one on the second trade together.
    trade();
    BMUserInfo::AddResource(Ref<BRResourceInfo>::Make(ResourceType::PremiumUnitCommonMaterial, -1, -1, 0));
    All("TradeBtn").at(1)->Get<Button>()->Press(); // whose cost he lacks
    Settle();
    EXPECT_THAT(TakeRequests(), IsEmpty());
    // Sent past the form, which would have held it back, so that the server's own limit answers.
    GameServer::SceneCardManufactureEventReq(FirstTrade);
    Settle();
    EXPECT_EQ(TakeRefusal(), ToInt(BMError::EventSceneCardMaximunTrade));

    Advance(TimeSpan::FromDays(28));
    Session().CheckEventInfoReq();
    Settle();
    EXPECT_FALSE(BMUserInfo::GetSceneCardManufactureEvent(FirstTrade)) << "the next run of the event allows it anew";
}

TEST_F(EventForms, ATradeShowsWhatThePlayerHasByNow)
{
    Open("Night Market");
    const auto held = [] {
        return All("TradeBtn").front()->Parent()->FindBelow("CostParent")->FindBelow("Held")->Get<Label>()->Text();
    };
    const std::string before = held();
    // The gold is paid while another tab is open. The way back is through the tab and not through
    // Open, which would build a new box and so show the new amount in any case.
    Press("CalendarToggle");
    OnServer([] { Server::Pay({ResourceType::Gold, -1, -1, 100'000}); });
    Refresh();
    for (const auto& tab : Scene::Root().GetAllBelow<EventBoxTab>(SceneObject::Search::ShownOnly))
        if (tab->nameText->text()->Text() == "Night Market")
            tab->Object()->Get<Toggle>()->Press();
    Settle();
    EXPECT_NE(held(), before);
}

TEST_F(EventForms, ATradesResultCanBeLookedAt)
{
    Open("Night Market");
    // The number is the reward's position among the shown ones, counted from zero; at() throws if
    // the tab has fewer.
    for (const auto& [row, popup] :
         {std::pair(2, "PopupBoxCollectionAccessoryInfo"_popup), {3, "PopupboxCollectionArtifactInfo"_popup}}) {
        All("Reward").at(std::size_t(row))->Get<Button>()->Press();
        Settle();
        EXPECT_TRUE(BMPopupBox::CheckPopupBox(popup));
    }
}

TEST_F(EventForms, AnEventElsewhereLeadsToItsSceneOrItsPopup)
{
    Open("Songs of You");
    Press("MoveBtn");
    EXPECT_TRUE(BMPopupBox::CheckPopupBox("PopupBoxHeroRoad"_popup));
    EXPECT_FALSE(BMPopupBox::CheckPopupBox("PopupBoxEventBox"_popup));

    Open("Tower Days");
    Press("MoveBtn");
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::ETrainingTowerDungeon);

    // A new player sees the same tab, but with the button locked and the required rank named.
    SignIn(PlayerKind::New);
    Open("Tower Days");
    EXPECT_FALSE(Scene::Root().FindBelow("MoveBtn")->Get<Button>()->IsUsable());
    EXPECT_THAT(ShownTexts(), Contains("Opens at rank 3"));
}
