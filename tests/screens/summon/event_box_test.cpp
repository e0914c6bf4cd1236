/*
 * Plays the event box through its buttons, against a sample server that answers the client's
 * requests. The first test fetches tickets, spends one, resets the board and lets the free
 * ticket's wait run out; its order matters, because the later counts build on the earlier presses.
 * The second draws the whole board by requests alone, and the third takes the means away and looks
 * for requests that should not go out.
 */
#include "content/rows/event_rows.h"
#include "content/tables/table_store.h"
#include "data/player/offers/gacha_event.h"
#include "data/player/player_state.h"
#include "framework/popups/popup_box_arg.h"
#include "net/protocol/game/summons.h"
#include "sample/server/core/handler.h"
#include "screens/summon_popups/gacha_event_board.h"
#include "support/piece_test.h"

using testing::Contains;
using enum ResourceType;

namespace {

class EventBoxTest : public PieceTest {
protected:
    void OpenFromHub()
    {
        Go(SceneType::EMenu);
        // Popups that are open on the hub are closed first, so that the press goes to the icon.
        BMPopupBox::CloseAllPopupBox();
        Settle();
        Press("EventBox/IconBtn");
    }

    void Collect()
    {
        Settle();
        Press("Collect");
    }

    static Link<GachaEventScrollViewItem> Slot(std::int32_t index) { return Shown<GachaEventScrollView>()->item.at(index); }
    static bool IsUsable(std::string_view button) { return Scene::Root().FindBelow(button)->Get<Button>()->IsUsable(); }
};

TEST_F(EventBoxTest, TicketsAreFetchedAndSpentAndTheBoardIsReset)
{
    OpenFromHub();
    const auto tickets = Held(GachaEventTicket);
    Press("AddPointTicketBtn");
    Collect();
    EXPECT_FALSE(IsUsable("AddPointTicketBtn"));
    Press("AddFreeTicketBtn");
    Collect();
    EXPECT_FALSE(IsUsable("AddFreeTicketBtn"));
    EXPECT_EQ(Held(GachaEventTicket), tickets + 2);

    Slot(1)->receiveBtn->Press();
    Touch(Slot(0)->receiveBtn); // while the first is on its way
    EXPECT_TRUE(IsOpen("PopupboxGetRewardGachaEvent"_popup));
    Collect();
    // Two tickets were fetched and one was spent: 2 - 1 = 1. Had the touch on the other slot
    // counted as well, the balance would be back at the start.
    EXPECT_EQ(Held(GachaEventTicket), tickets + 1);
    EXPECT_TRUE(Slot(1)->GetedReward->IsShown());
    EXPECT_TRUE(Slot(0)->redObj->IsShown() && Slot(10)->grayObj->IsShown());

    Press("InitBtn");
    Press("BuyBtn");
    EXPECT_FALSE(Slot(1)->GetedReward->IsShown());
    EXPECT_FALSE(IsUsable("InitBtn")) << "the board is fresh";

    Advance(TimeSpan::FromMinutes(61));
    Pass(1);
    EXPECT_TRUE(IsUsable("AddFreeTicketBtn"));
    ExpectStoreMatchesAccount();
}

TEST_F(EventBoxTest, AWholeBoardGivesEachRowOnce)
{
    Arrange([] { Server::Grant(GachaEventTicket, -1, 40); });
    const auto rows = BMResource::tables->eventRandomGainReward.Values();
    for (std::int32_t index = 0; index < std::ssize(rows); ++index)
        if (!BMUserInfo::GetGachaEventRewardInfo(index))
            GameServer::GachaEventActionReq(index);
    BMPopupBox::SetHideReward(true);
    servers.AwaitReplies();

    // Multisets, since the draws may come in another order than the rows and two rows may carry
    // the same reward: equality then asks for the same number of each.
    std::multiset<std::pair<std::int32_t, std::int64_t>> drawn, offered;
    for (const auto& slot : BMUserInfo::GetGachaEventReward())
        drawn.emplace(slot->Reward->Type1, slot->Reward->Value1);
    for (const auto& row : rows)
        offered.emplace(row->resourceType1, row->resourceValue);
    EXPECT_EQ(drawn, offered);
}

TEST_F(EventBoxTest, NothingIsSentWithoutTheMeans)
{
    Arrange([] {
        for (const auto type : {GachaEventTicket, Cash, EventCash})
            Server::Holding(type)->Value1 = 0;
    });
    OpenFromHub();
    TakeRequests();
    Touch(Slot(0)->receiveBtn);
    // The event box itself is one of the two.
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 2) << "an offer, or the error";
    PressBack();
    Press("InitBtn");
    Press("BuyBtn");
    ExpectMessage();
    EXPECT_TRUE(IsOpen("PopupBoxBuyResetEventGacha"_popup));
    EXPECT_THAT(TakeRequests(), testing::Not(Contains(testing::StartsWith("GachaEvent"))));
}

} // namespace
