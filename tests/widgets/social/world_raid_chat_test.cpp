/*
 * The raid chat widget is fed with lines as if they had come from the match server, and the tests
 * check what reaches the small bubble and what reaches the window. Hear stores a line in the
 * account and then publishes it; the widget reacts to the notice, while the window also has lines
 * that came before it was opened. Blocked senders and warnings are kept out of the bubble, and its
 * place on the screen is remembered in the account state.
 */
#include "account/auth.h"
#include "account/chat_block_list.h"
#include "account/save_auth_list.h"
#include "base/enums/echat_type.h"
#include "base/records/social/br_chat_info.h"
#include "data/player/modes/world_raid_info.h"
#include "data/player/player_state.h"
#include "data/player/records/br_client_chat_info.h"
#include "data/player/social/chat.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/input/simulated_input.h"
#include "net/match_server/raid_rooms.h"
#include "net/session/reply_publisher.h"
#include "support/sample_player.h"
#include "support/widget_test.h"
#include "widgets/social/world_raid_chat_ui.h"
#include "widgets/social/world_raid_window_chat_ui_scroll_view.h"

using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {

constexpr std::int32_t Friend = 801, Pest = 802;

class WorldRaidChat : public WidgetTest {
protected:
    // The order counts: Pest is blocked and one line is heard before the widget exists. That line
    // must not open a bubble later.
    WorldRaidChat()
    {
        SampleWorld::AddPlayer();
        BMAuth::AddChatUserBlockList({.nationID = BMAuth::State().selectNationID, .accountID = Pest}, /*save=*/false);
        Hear(Friend, "Too early to be shown");
        chat = Place("common", "WorldRaidChatUI")->Get<WorldRaidChatUI>();
        Pass(0.1);
    }

    static void Hear(std::int32_t sender, std::string words, ECHAT_TYPE type = ECHAT_TYPE::ROOM)
    {
        const auto line = Ref<BRChatInfo>::Of(
            {.ChatType = ToInt(type), .AccountID = sender, .RepresentProfile = 2, .Nickname = "Fenn", .ChatMsg = words});
        // The line is stored before the notice goes out, so whoever reacts to the notice already
        // finds it in the account.
        BMUserInfo::AddWorldRaidChat(line);
        ReplyPublisher::Publish(MatchServer::OnWorldRaidChatNot, line);
    }

    static void Tap(std::string_view name)
    {
        EXPECT_TRUE(SimulatedInput::TapNamed(name)) << name;
        Pass(0.3);
    }

    Link<SceneObject> Named(std::string_view name) const { return chat->Object()->FindBelow(name); }
    float BubbleAlpha() const { return Named("ChatInfoCanvasGroup")->Get<CanvasGroup>()->Alpha(); }

    Link<WorldRaidChatUI> chat;
};

TEST_F(WorldRaidChat, ABubbleShowsTheOthersNewestWordsForFiveSeconds)
{
    // Neither a blocked player's line nor a warning may open the bubble, even when the warning
    // carries a friend's ID.
    Hear(Pest, "Buy gold!");
    Hear(Friend, "The dragon wakes", ECHAT_TYPE::INGAME_ALARM);
    Pass(0.3);
    EXPECT_EQ(BubbleAlpha(), 0);

    Hear(Friend, "Heal me");
    // The second line comes after 3 seconds and must start the five seconds anew. At 4.9 after it
    // the bubble is still full, although 7.9 have passed since the first; at 5.7 it is gone.
    Pass(3);
    Hear(Friend, "Thanks <b>all</b>");
    Pass(4.9);
    EXPECT_EQ(BubbleAlpha(), 1);
    // The tags are expected as typed, so a player's words are not read as markup.
    EXPECT_EQ(TextsOf(Named("Right")), "Fenn|Thanks <b>all</b>");
    Pass(0.8);
    EXPECT_EQ(BubbleAlpha(), 0);
    Hear(Friend, "The dragon wakes", ECHAT_TYPE::INGAME_ALARM);
    Pass(0.3);
    EXPECT_EQ(BubbleAlpha(), 0) << "a warning is no news of theirs";

    // At the right edge it opens to the left.
    SimulatedInput::Drag(SimulatedInput::CenterOf(Named("ChatBtn")), {1400, 300});
    Hear(Friend, "Over there");
    Pass(0.3);
    EXPECT_TRUE(Named("Left")->IsShown() && !Named("Right")->IsShown());
    // It was dropped at 1400, beyond the width of 1280, and must be pulled back to 26 from the
    // edge. The same position has to be remembered.
    EXPECT_EQ(Named("MiniChatUI")->transform.AnchoredPosition().x, 1280 - 26);
    EXPECT_EQ(BMAuth::State().worldRaidMiniChatUIPositionX, 1280 - 26);

    // Dragged by one handle right after the other, both take presses again.
    for (const char* handle : {"Left", "ChatBtn"}) {
        // The handle's place is read anew for each drag, because the drag before has moved the
        // whole chat.
        const Vec2 from = SimulatedInput::CenterOf(Named(handle));
        SimulatedInput::Drag(from, from - Vec2{100, 0});
    }
    Pass(0.3);
    for (const auto& button : Named("MiniChatUI")->GetAllBelow<Button>())
        EXPECT_TRUE(button->IsUsable()) << button->Object()->name;
    Tap("Left");
    EXPECT_TRUE(Named("WindowChatUI")->IsShown());
}

TEST_F(WorldRaidChat, TheWindowHasTheLastThirtyLinesAndSendsFilteredOnes)
{
    for (int i = 1; i <= 40; ++i)
        Hear(Friend, fmt::format("Line {}.", i));
    Tap("ChatBtn");
    const auto list = Named("ChatScrollView")->Get<WorldRaidWindowChatUIScrollView>();
    EXPECT_EQ(list->GetCount(), 30);
    EXPECT_EQ(list->item.front()->chatInfo->chatInfo->ChatMsg, "Line 11.");

    const auto sent = BMUserInfo::GetWorldRaidChatList().size();
    Tap("RaidInput");
    // Spaces alone are not sent, but they stay in the field, which is why the next message begins
    // with two of them.
    SimulatedInput::Type("  ");
    Tap("ChatSendBtn");
    EXPECT_EQ(BMUserInfo::GetWorldRaidChatList().size(), sent);
    Tap("RaidInput");
    SimulatedInput::Type("Hello, idiot");
    Tap("ChatSendBtn");
    // The five letters of the filtered word become five hearts, and the rest is left as typed.
    EXPECT_EQ(BMUserInfo::GetWorldRaidChatList().back()->chatInfo->ChatMsg, "  Hello, ♥♥♥♥♥");
    EXPECT_THAT(TextsOf(Named("RaidInput")), Not(HasSubstr("Hello")));

    // An alarm with these values must add no line; the one extra entry is the message sent above.
    WorldRaidChatUI::BroadcastInGameAlarm(-5, -1);
    EXPECT_EQ(BMUserInfo::GetWorldRaidChatList().size(), sent + 1);
    // The window does show a warning, unlike the bubble.
    Hear(Friend, "The dragon wakes", ECHAT_TYPE::INGAME_ALARM);
    Pass(0.1);
    EXPECT_THAT(TextsOf(list->item.back()->Object()), HasSubstr("The dragon wakes"));
    Tap("CloseButton");
    EXPECT_TRUE(Named("MiniChatUI")->IsShown());
}

} // namespace
