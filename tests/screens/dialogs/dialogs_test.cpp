/*
 * Shows dialog popups one at a time and checks which answers reach the subscribers of their
 * argument objects. Dialogs opens a popup by type, taps its buttons or the space outside, and lets
 * the subscribers write into a trace that is read at the end. QuickRewards adds small reward and
 * price tables and plays the server itself: Reply sets the player's purchase count and then
 * delivers the acknowledgement that the open popup waits for. Popups need a moment to open and
 * close, so the helpers let time or frames pass.
 */
#include "base/records/account/br_resource_info.h"
#include "base/records/dungeons/br_dungeon_auto_play_fast_reward.h"
#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_buff.h"
#include "base/records/shops/br_sub_scription_sale_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/resources.h"
#include "data/player/server_time.h"
#include "framework/popup_args/dialogs.h"
#include "framework/popup_args/yes_no.h"
#include "net/game_server/idle_rewards.h"
#include "net/session/br_net_game_server.h"
#include "net/session/reply_publisher.h"
#include "support/popup_test.h"
#include "support/sent_calls.h"
#include "widgets/cells/resource_reward.h"

using testing::Contains;
using testing::IsSupersetOf;

namespace {

class Dialogs : public PopupTest {
protected:
    // The type is given apart from the argument because one argument class serves several popups,
    // as PBYesNo does here.
    static void Show(EPopupboxType type, Ref<PopupBoxArg> arg)
    {
        BMPopupBox::ShowPopupBoxAs(type, std::move(arg));
        Pass(0.4);
    }

    static void TapOutside()
    {
        // A point close to the corner of the screen, which the popups shown here leave uncovered.
        SimulatedInput::Tap(Vec2{10, 10});
        Frames();
    }
};

TEST_F(Dialogs, AQuestionWithTwoYesesGivesExactlyOneAnswer)
{
    // One question object is shown four times and keeps its subscribers, so a popup that answered
    // twice would leave an extra word in the trace. The last "no" comes from the touch outside.
    const auto question = Ref<PBYesYesNo>::Make();
    question->subjectYes.Subscribe(&lifetime, trace.Noting("first"));
    question->subjectYes1.Subscribe(&lifetime, trace.Noting("second"));
    question->subjectNo.Subscribe(&lifetime, trace.Noting("no"));
    for (const char* button : {"FirstYes", "SecondYes", "No"}) {
        Show("PopupboxYesYesNo"_popup, question);
        Tap(button);
    }
    Show("PopupboxYesYesNo"_popup, question);
    TapOutside();
    EXPECT_EQ(trace.Take(), "first second no no");
}

TEST_F(Dialogs, OneQuestionIgnoresATouchOutside)
{
    const auto question = Ref<PBYesNo>::Make();
    // The trace holds a single 1, from the No button. An answer to the touch outside would have
    // put another number before it.
    question->subjectNo.Subscribe(&lifetime, [this](std::int32_t how) { trace(how); });
    Show("PopupboxYesNoNotCheckClickOutside"_popup, question);
    TapOutside();
    Tap("No");
    EXPECT_EQ(trace.Take(), "1");
}

TEST_F(Dialogs, OnlyAQuestionWithATitleHasABanner)
{
    // An empty title hides the banner, and any other text shows it.
    for (const std::string title : {"", "Purchase"}) {
        const auto question = Ref<PBYesNo>::Make();
        question->strTitle = title;
        Show("PopupboxYesNo"_popup, question);
        EXPECT_EQ(Scene::Root().FindBelow("Title")->IsShown(), !title.empty());
        Tap("No");
        Pass(0.4);
    }
}

TEST_F(Dialogs, APriceStandsBesideWhatThePlayerHas)
{
    const auto question = Ref<PBCostYesNo>::Make();
    // 12,500 is the price, and 1,250,000 is the gold that the sample player holds. Both appear
    // with separators.
    question->cost = Ref<BRResourceInfo>::Make(ResourceType::Gold, -1, -1, 12'500);
    Show("PopupboxCostYesNo"_popup, question);
    EXPECT_THAT(ShownTexts(), IsSupersetOf({"12,500", "1,250,000"}));
}

TEST_F(Dialogs, AChoiceAnswersOnlyWhenSomethingIsChosen)
{
    // The first showing is closed without a choice and the second ends with the last reward, Cash.
    // A trace of "Cash" alone shows that closing told the subscriber nothing.
    const auto choice = Ref<PBResourceSelect>::Make();
    for (const ResourceType type : {ResourceType::Gold, ResourceType::Cash})
        choice->list.push_back(Ref<BRResourceInfo>::Make(type, -1, -1, 1));
    choice->onSelect.Subscribe(&lifetime, [this](const Ref<BRResourceInfo>& chosen) { trace(ResourceType(chosen->Type1)); });

    Show("PopupboxResourceSelect"_popup, choice);
    Tap("Close");
    Show("PopupboxResourceSelect"_popup, choice);
    SimulatedInput::Tap(Scene::Root().GetAllBelow<ResourceReward>(SceneObject::Search::ShownOnly).back()->Object());
    Frames();
    EXPECT_EQ(trace.Take(), "Cash");
    // Choosing closes the popup, without a press on Close.
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0);
}

// Sets up a dungeon that yields 10 of type 0 and 2,000,000 of type 4. The second quick reward
// costs 70 of type 0 and the third 90 of type 4, and there is no row for a fourth.
class QuickRewards : public Dialogs {
protected:
    QuickRewards()
    {
        LayTable(DungeonTables, "rewardTime", R"([{"dungeonID": 5, "resource_type1": 0, "val_1": 10},
                                                  {"dungeonID": 5, "resource_type1": 4, "val_1": 2000000}])");
        SetTable(DungeonTables, "fastRewardTime", R"([
            {"fastRewardTime": 2, "rewardMinute": 120, "resourceType1": 0, "resourceType2": -1, "resourceTypeValue": 70},
            {"fastRewardTime": 3, "rewardMinute": 120, "resourceType1": 4, "resourceType2": -1, "resourceTypeValue": 90}])");
    }

    void Reply(std::int32_t error, std::int32_t purchases)
    {
        // The count is in place before the reply goes out, so whoever handles the reply finds the
        // new number.
        BMUserInfo::State().dungeonAutoPlayFastReward->FastRewardRecvCount = purchases;
        auto& session = BRNetGameServer::Instance();
        // Empties the recorder and tells in one step whether a request was waiting. If so, the
        // reply goes through the session as its answer, otherwise it is just published to the
        // listeners.
        if (std::exchange(sent->messages, {}).empty())
            ReplyPublisher::Publish(GameServer::OnGetDungeonAutoPlayFastRewardAck, error);
        else
            ReplyPublisher::Answer(session, GameServer::OnGetDungeonAutoPlayFastRewardAck, error);
        Pass(1);
    }

    // Made with the fixture, so the recorder is in place before a test presses anything.
    Ref<SentCalls> sent = SentCalls::Of(BRNetGameServer::Instance());
};

TEST_F(QuickRewards, ShowTheYieldWithTheBonusOfRunningSubscriptionsAndGuildBuffs)
{
    Show("PopupboxSpeedAcquired"_popup, PopupBoxArg::empty);
    // Both yields are the table's value times 1440: 10 gives 14,400 and 2,000,000 gives
    // 2,880,000,000. The second is beyond a signed 32-bit number, so the sum has to be done in a
    // wider type.
    EXPECT_THAT(ShownTexts(), IsSupersetOf({"14,400", "2,880,000,000", "70"}));

    auto& subscriptions = BMUserInfo::State().dicSubscriptionSaleInfo;
    subscriptions.Set(2001, Ref<BRSubScriptionSaleInfo>::Of({2001, 0, BMUserInfo::GetTime()}));
    // This record has the same first number as the one above but dates from 400 days ago, so it
    // must add nothing.
    subscriptions.Set(2002, Ref<BRSubScriptionSaleInfo>::Of({2001, 0, BMUserInfo::GetTime().AddDays(-400)}));
    const BRGuildBuff fivePercentGold{.BuffUID = 51, .PassiveID = 2, .DurationTime = BMUserInfo::GetTime().AddDays(1)};
    BMUserInfo::State().GuildInfo->vecBuff = {Ref<BRGuildBuff>::Of(fivePercentGold)};
    Reply(0, 1);
    // The running subscription and the guild buff add 15 percent between them: 14,400 times 1.15
    // is 16,560.
    EXPECT_THAT(ShownTexts(), Contains("16,560"));
}

TEST_F(QuickRewards, AreBoughtOneAtATimeUntilTheyCannotBePaidOrAreUsedUp)
{
    Show("PopupboxSpeedAcquired"_popup, PopupBoxArg::empty);
    Tap("Buy");
    // Time passes but no reply is given, so the first purchase is still open when the second tap
    // comes.
    Pass(2);
    Tap("Buy");
    EXPECT_EQ(sent->messages.size(), 1u) << "the second would cost a price that wasn't shown";

    // After two purchases the next one is the third, which the player can't pay, so a confirmation
    // popup opens. After three the table has no further row and a short notice takes its place.
    // Neither tap sends a request.
    Reply(0, 2);
    SimulatedInput::TapNamed("Buy");
    EXPECT_EQ(Asked(), "PopupboxConfirm");
    Reply(0, 3);
    SimulatedInput::TapNamed("Buy");
    EXPECT_EQ(Asked(), "PopupboxPush");
    EXPECT_TRUE(sent->messages.empty());

    // An acknowledgement with an error closes the popup, even though no purchase was waiting for
    // it.
    Reply(5, 3);
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0);
}

} // namespace
