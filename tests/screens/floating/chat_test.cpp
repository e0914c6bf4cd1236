/*
 * Plays the chat window from the player's side while the sample server, or a second real client,
 * supplies the other voices. Lines reach the player as server notices and leave through the typed
 * input, so the tests cover filtering, channels, blocking and display on the whole way. The
 * fixture starts in the hub with popups closed and requests dropped, and the chat window itself
 * still closed. Sending is followed by a short pause in which the button is unusable, which is why
 * tests wait before they speak again. Many checks concern the client's stored lists as well as the
 * shown texts, as the two must agree.
 */
#include "account/chat_block_list.h"
#include "base/records/dungeons/br_alien_dungeon_info.h"
#include "base/records/dungeons/br_alien_mon_info.h"
#include "base/records/guild/br_guild.h"
#include "base/records/social/br_chat_info.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/player/social/chat.h"
#include "data/player/social/friends.h"
#include "engine/scene/frame.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/inspector/inspector.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game/profile.h"
#include "net/protocol/game_server_s2c_stub.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/players.h"
#include "sample/server/sample_screens.h"
#include "screens/floating/chat_scroll_view.h"
#include "screens/floating/floating_chat_window_ui.h"
#include "server/notices.h"
#include "support/game_test.h"
#include "tools/bots/bot_test.h"
#include "tools/bots/game_server_bot.h"

using testing::Contains, testing::ElementsAre, testing::HasSubstr, testing::IsEmpty, testing::Not, testing::SizeIs;

namespace {

// Sender of the lines for which a test names nobody.
constexpr std::int32_t Stranger = 777;

class Chat : public GameTest {
protected:
    Chat()
    {
        Go(SceneType::EMenu);
        // Gives the hub time to bring up its own popups, so that they can be closed here and do
        // not cover the chat later.
        Pass(1.5);
        BMPopupBox::CloseAllPopupBox();
        Settle();
        TakeRequests();
    }

    static Link<FloatingChatWindowUI> Window() { return Scene::Root().GetBelow<FloatingChatWindowUI>(); }

    // The wait lets the window finish growing before a test measures or presses anything in it.
    void OpenLarge()
    {
        Press("OpenChat");
        Press("SizeUpBtn");
        Pass(0.5);
    }

    // Needs the chat window open. It does not check that the line was sent: a refused line stays
    // in the input.
    void Say(std::string_view message)
    {
        Press("ChatInput");
        SimulatedInput::Type(message);
        Press("ChatSendBtn");
    }

    void Hear(BRChatInfo line)
    {
        // Sent as a notice from the server to this account, so the line takes the same way as one
        // from another player. Without the wait below, a test could look before it has arrived.
        OnServer([&] { Server::Tell(BMUserInfo::State().AccountID).NewChatNot(Ref<BRChatInfo>::Make(line)); });
        servers.AwaitReplies();
    }

    void Hear(std::string message, std::int32_t sender = Stranger)
    {
        Hear({.ChatType = 0, .ChannelID = 1, .AccountID = sender, .RepresentProfile = 2, .Nickname = "Fenn", .ChatMsg = message});
    }

    // Turned into strings so that a failed check prints what the inspector found.
    static std::vector<std::string> Findings()
    {
        std::vector<std::string> findings;
        for (const auto& finding : Inspector::Look())
            findings.push_back(finding.ToString());
        return findings;
    }
};

TEST_F(Chat, TwoAccountsInAChannelHearEachOtherAndNobodyElseDoes)
{
    // The harness signs in a second client over the network, on its own account. The wait after
    // CreateClient gives it time to appear in listGameServer, which is read by position.
    const auto harness = Scene::Root().AddChild("BotTest")->Add<BotTest>();
    harness->centerserverhost = Server::Realm::Host;
    harness->centerserverport = SampleServers::CenterPort;
    harness->CreateClient(1);
    Pass(1);
    const auto other = harness->listGameServer.at(0);
    std::vector<std::string> heard;
    other->stub->NewChatNot = [&](Ref<BRChatInfo> line) {
        heard.push_back(line->ChatMsg);
        return true;
    };
    // The replies to the other client's own requests need a handler too; these take any arguments
    // and report them as handled.
    other->stub->NewChatAck = [](auto...) { return true; };
    other->stub->NewChangeChatChannelAck = [](auto...) { return true; };
    // The other client goes to channel 7 while the player still speaks in channel 1. That first
    // line must not reach it, which the list of heard lines proves later by holding a single
    // entry.
    other->proxy.NewChangeChatChannelReq(7);

    Press("OpenChat");
    Say("Anyone in one?");
    EXPECT_THAT(ShownTexts(), Contains("Anyone in one?"));
    EXPECT_FALSE(Window()->chatSendBtn->IsUsable());

    Press("ChannelChangeBtn");
    // A full-width digit, as some keyboards produce, must count as a plain 7.
    Named("PopupboxChatChannelSetting")->GetBelow<InputField>()->SetText("７");
    Press("ChangeBtn");
    EXPECT_THAT(ShownTexts(), Contains("Channel 7"));
    // The lines of channel 1 are gone after the change, so the new channel starts out empty.
    EXPECT_TRUE(Named("SmallEmptyImage")->IsShown());
    Pass(3);
    Say("Hello, idiot");
    // The five letters of the word are replaced by five hearts, and the rest of the line stays.
    EXPECT_THAT(heard, ElementsAre("Hello, ♥♥♥♥♥"));

    // The line claims another account and another name. The server must put the real sender in
    // their place, which both the shown text and the stored line confirm.
    const auto forged = Ref<BRChatInfo>::Of({.ChannelID = 7, .AccountID = 1, .Nickname = "Admin", .ChatMsg = "Hello yourself"});
    other->proxy.NewChatReq(forged);
    Settle();
    EXPECT_THAT(ShownTexts(), Contains("Hello yourself"));
    EXPECT_THAT(ShownTexts(), Not(Contains(HasSubstr("Admin"))));
    EXPECT_EQ(BMUserInfo::GetWorldChatList().back()->chatInfo->AccountID, other->userAccountID);

    RestartBoth();
    EXPECT_EQ(BMUserInfo::State().ChatChannel, 7);
    ExpectStoreMatchesAccount();
}

TEST_F(Chat, TheGuildHasItsOwnTabAndOnlyMembersSpeakThere)
{
    // Only the low 32 bits of the guild's id count for the channel: here they are 5, giving
    // 100'005, and the 9 above them has no effect.
    BMUserInfo::State().GuildInfo->UID = (std::int64_t{9} << 32) + 5;
    EXPECT_EQ(BMUserInfo::GetGuildChatChannel(), 100'005);
    Press("OpenChat");
    Hear({.ChannelID = 100'005, .Nickname = "Fenn", .ChatMsg = "Among us"});
    // A guild line does not show in the open world tab, but is kept until the guild tab is chosen.
    EXPECT_THAT(ShownTexts(), Not(Contains("Among us")));
    Press("GuildChatBtn");
    EXPECT_THAT(ShownTexts(), Contains("Among us"));

    // The guild was set on the client alone, so the client sends the line and the server turns it
    // down.
    Say("The server knows me in no guild");
    EXPECT_NE(TakeRefusal(), 0);
    BMPopupBox::CloseFrontPopupBox();
    Pass(3);
    TakeRequests();
    // With -1 the client itself knows of no guild, and the line is not even sent.
    BMUserInfo::State().GuildInfo->UID = -1;
    BMUserInfo::State().guildChatList.clear();
    Say("Now I know it too");
    EXPECT_THAT(TakeRequests(), IsEmpty());
    EXPECT_THAT(ShownTexts(), Not(Contains("Among us")));
}

TEST_F(Chat, CommandsAndUnfitChannelsAreNotSentAndARefusalFreesTheButton)
{
    Press("OpenChat");
    // A command empties the input like a line that went out, whereas the refused line below stays
    // there to be sent again.
    Say("/!print nothing");
    EXPECT_EQ(Window()->inputField->Text(), "");
    RefuseNext("NewChatReq");
    Say("Well met");
    EXPECT_EQ(Window()->inputField->Text(), "Well met");
    Press("Confirm");
    TakeRequests();
    Press("ChannelChangeBtn");
    const auto input = Named("PopupboxChatChannelSetting")->GetBelow<InputField>();
    // Set before the loop, but met only by the first request that really goes out. That is the one
    // for "2", as the unfit entries and "1", the current channel, send nothing.
    RefuseNext("NewChangeChatChannelReq");
    for (const char* typed : {"", "two", "0", "101", "1", "2"}) {
        // Looks back at the entry before, so the round for "2" is the one that checks "1".
        EXPECT_THAT(TakeRequests(), IsEmpty()) << "before " << typed;
        input->SetText(typed);
        Press("ChangeBtn");
        // Two popups are open: the channel form and the message on top of it, whether the client
        // or the server objected.
        EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 2) << typed;
        BMPopupBox::CloseFrontPopupBox();
        Settle();
    }
    // The input still holds "2", and this time no refusal is waiting.
    Press("ChangeBtn");
    EXPECT_EQ(BMUserInfo::State().ChatChannel, 2);
}

TEST_F(Chat, ASenderIsBefriendedBlockedAndReleased)
{
    std::int32_t sender = 0;
    // Takes the first neighbour who is not yet a friend and keeps him. With ids 11, 12 and 13,
    // where 11 is a friend, sender goes 0, 12, 12.
    servers.Run([&] {
        for (const std::int32_t id : Server::NeighbourIDs())
            sender = BMUserInfo::GetFriend(id) || sender ? sender : id;
    });
    // Leaves his line as the one in the list, so that the profile button pressed below is his.
    BMUserInfo::State().worldChatList.clear();
    Hear("Buy my gold", sender);
    OpenLarge();
    Press("UserInfoBtn");
    for (int press = 0; press < 2; ++press) {
        Press("FriendAcceptBtn");
        Pass(3);
    }
    EXPECT_TRUE(BMUserInfo::GetFriend(sender));
    EXPECT_EQ(TakeRefusal(), 0) << "the button stays, and may be pressed again";
    Press("FriendBlockBtn");
    EXPECT_TRUE(Named("FriendBlockReleaseBtn")->IsShown());
    Pass(3);
    BMPopupBox::CloseAllPopupBox();
    Settle();
    // Blocking also hides the lines he sent before it.
    EXPECT_THAT(ShownTexts(), Not(Contains(HasSubstr("Buy my gold"))));
    PressBack();

    // A blocked sender's new line must neither raise the icon on the closed chat nor appear once
    // it is opened.
    Hear("Buy more gold", sender);
    EXPECT_FALSE(Named("NewMessageIcon")->IsShown());
    Press("OpenChat");
    EXPECT_THAT(ShownTexts(), Not(Contains(HasSubstr("Buy"))));
    Press("BehindChat");

    BMPopupBox::ShowPopupBox("PopupboxFriends"_popup);
    Settle();
    Press("TapChatBlockBtn");
    // The block list is inspected while it has an entry, since an empty list would show none of
    // the row's texts.
    EXPECT_THAT(Findings(), IsEmpty());
    Press("BlockReleaseBtn");
    EXPECT_THAT(BMAuth::GetChatUserBlockList(), IsEmpty());
    EXPECT_TRUE(Named("ChatUserBlockEmptyObj")->IsShown());
    ExpectStoreMatchesAccount();
}

TEST_F(Chat, AFriendWhoLeavesWhileHisProfileIsOpenCanBeAskedAnew)
{
    const std::int32_t former = BMUserInfo::GetFriendList(BRFriendInfo::TYPE::Friend).front()->AccountID;
    GameServer::GetUserInfoReq(former);
    Settle();
    EXPECT_FALSE(IsShown("FriendAcceptBtn"));
    // The notice arrives while the profile is open, and the button must appear without the profile
    // being opened again.
    OnServer([former] { Server::Tell(BMUserInfo::State().AccountID).DelFriendNot(former); });
    servers.AwaitReplies();
    EXPECT_TRUE(IsShown("FriendAcceptBtn"));
}

TEST_F(Chat, WhateverOthersSendIsShownAsShortPlainText)
{
    Press("OpenChat");
    // The first round looks at the small window, the second at the large one, which has its own
    // labels.
    for (const bool isLarge : {false, true}) {
        // Joins what could upset a label: markup, a placeholder, line breaks, a byte that is not
        // valid UTF-8, extreme length and an unknown skin.
        Hear({.ChatType = 0,
              .ChannelID = 1,
              .Nickname = "<size=900>" + std::string(500, 'W'),
              .ChatMsg = "<size=900>{0}\n\n\n\xff" + std::string(50'000, 'W'),
              .SkinID = 123456789});
        // Known and unknown types with neither name nor text must pass without trouble.
        for (const std::int32_t type : {-1, 1, 2, 3, 4, 99})
            Hear({.ChatType = type, .ChannelID = 1, .RepresentProfile = 2});
        if (isLarge)
            Press("SizeUpBtn");
        Pass(1);
        int hostileLabels = 0;
        for (const auto& label : Window()->Object()->GetAllBelow<Label>(SceneObject::Search::ShownOnly)) {
            // A label that still begins with the tag shows it as plain text; others belong to the
            // window or to other lines.
            if (!label->Text().starts_with("<size"))
                continue;
            ++hostileLabels;
            EXPECT_FALSE(label->HasMarkup());
            EXPECT_LT(label->Object()->transform.Height(), 450);
        }
        // Name and message both have to be found, or the loop above could pass without having
        // checked anything.
        EXPECT_GE(hostileLabels, 2);
    }
}

TEST_F(Chat, TheButtonPreviewsTheNewestLineForAWhile)
{
    const auto preview = Named("NewChat")->Get<CanvasGroup>();
    Hear("First");
    Pass(4);
    Hear("Second");
    Pass(4);
    // Eight after the first line but four after the second, the preview is still fully visible: a
    // new line starts its time afresh. At 8.5 after the second it has faded.
    EXPECT_EQ(preview->Alpha(), 1);
    EXPECT_THAT(ShownTexts(), Contains("Fenn: Second"));
    Pass(4.5);
    EXPECT_EQ(preview->Alpha(), 0);

    // Opens the chat, switches the preview off and closes it again. From then on a new line raises
    // the icon alone.
    for (const char* button : {"OpenChat", "ChatPreViewBtnOff", "CloseChat"})
        Press(button);
    EXPECT_FALSE(Named("NewMessageIcon")->IsShown());
    Hear("Third");
    Pass(1);
    EXPECT_TRUE(Named("NewMessageIcon")->IsShown());
    EXPECT_EQ(preview->Alpha(), 0);
}

TEST_F(Chat, AFloodNeitherGrowsItNorMovesWhatThePlayerReads)
{
    OpenLarge();
    // Returns the number of objects in the window after 40 more lines. The second flood must give
    // the same number, so rows are reused and not added.
    const auto flood = [this] {
        for (int line = 0; line < 40; ++line)
            Hear("Again");
        Settle();
        return Window()->Object()->Tree().size();
    };
    const std::size_t objects = flood();
    EXPECT_EQ(flood(), objects);
    EXPECT_EQ(Window()->scrollView().GetCount(), 16);
    EXPECT_FALSE(Window()->lastChatBtn->IsShown());

    // Away from the end of the list, a new line must not pull the view down. The place of a row in
    // the middle is noted and allowed to move by less than about 1.
    Window()->scrollView().GetScrollRect()->SetVerticalPosition(0.5f);
    const auto read = Window()->largeScrollView->item[8]->Object();
    const Vec2 place = SimulatedInput::CenterOf(read);
    Hear("Look here");
    Settle();
    EXPECT_NEAR(SimulatedInput::CenterOf(read).y, place.y, 1);
    // The new line is announced beside the list instead, and pressing that button leads to the end
    // and hides it.
    EXPECT_EQ(Window()->lastChatMessage->Text(), "Look here");
    Press("LastChatBtn");
    Settle();
    EXPECT_FALSE(Window()->lastChatBtn->IsShown());
}

TEST_F(Chat, ItComesBackAsItWasLeftButTakesNoBackKeyWhereItIsHidden)
{
    Press("OpenChat");
    // The window is left open on purpose: it must be open again on return to the hub.
    Go(SceneType::EDungeonList);
    Go(SceneType::EMenu);
    EXPECT_TRUE(Window()->IsShown());

    SampleScreens::Open("EDungeonTeamSetting");
    Settle();
    // The chat still counts as open but is hidden on this screen, so the back key has to leave the
    // screen and not close the chat.
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EMenu);
}

TEST_F(Chat, WindowsAndQuickMenuPassTheInspectorInEveryLanguage)
{
    // A shared dungeon with a large number of health points gives the quick menu a figure whose
    // grouping differs by language.
    BMUserInfo::AddSharedAlienDungeon(
        Ref<BRAlienDungeonInfo>::Of({.NickName = "Fenn", .vecMonInfo = {Ref<BRAlienMonInfo>::Of({.HP = 1'234'567})}}));
    for (const Language language : EnumValues<Language>()) {
        SampleScreens::ChooseLanguage(language);
        // The texts must be loaded after the language is chosen and before the scenes are entered,
        // which then build their screens with them.
        BMString::LoadStringInfo();
        Go(SceneType::EMenu);
        Go(SceneType::EDungeonList);
        for (const char* button : {"OpenQuickMenu", "CloseQuickMenu", "OpenChat", "SizeUpBtn"}) {
            Press(button);
            Settle();
            EXPECT_THAT(Findings(), IsEmpty()) << BMString::LanguageTag(language) << ' ' << button;
        }
        // The pattern accepts any separator between the groups of 1234567, but requires that there
        // is one.
        EXPECT_THAT(ShownTexts(), Contains(testing::ContainsRegex("1.+234.+567")));
        // The chat would otherwise come back open in the next language, where the round expects to
        // open it itself.
        Press("CloseChat");
    }
}

} // namespace
