/*
 * Checks the components that give a plain button or toggle its behaviour: locking, opening help or
 * a web page, colouring a tab and jumping to another screen. ButtonWith builds a button from a
 * snippet of component JSON, and the tests then press it and look at its parts, at the open
 * popups, or at what was sent. The jumps follow a chain of press, request, reply and scene load.
 * For these, the Shortcuts fixture records both ends, the messages in `sent` and the loads in
 * `trace`, and the tests publish the server's replies themselves.
 */
#include "account/auth.h"
#include "base/records/arenas/br_arena_info.h"
#include "base/records/events/br_event_info.h"
#include "base/records/guild/br_guild_member.h"
#include "content/texts/bm_string.h"
#include "data/player/br_local_data.h"
#include "data/player/player_state.h"
#include "data/player/server_time.h"
#include "data/rules/dungeons/content_opening.h"
#include "data/rules/events/event_list.h"
#include "engine/scene/frame.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/graphics/image.h"
#include "framework/scene_args/tabs.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/arenas.h"
#include "net/game_server/guild.h"
#include "net/game_server/heart_heater.h"
#include "net/game_server/missions.h"
#include "net/game_server/summons.h"
#include "net/game_server/world_arena.h"
#include "net/protocol/game/arenas.h"
#include "net/protocol/game/dimension_gap.h"
#include "net/protocol/game/guild.h"
#include "net/protocol/game/heart_heater.h"
#include "net/protocol/game/summons.h"
#include "net/protocol/game/world_arena.h"
#include "net/session/br_net_game_server.h"
#include "net/session/reply_publisher.h"
#include "support/popup_test.h"
#include "support/screens_test.h"
#include "support/sent_calls.h"

namespace Calls = GameServerC2S::Common;
using testing::Contains;

namespace {

// Splices the components into a button with a label child, so `components` must be one or more
// JSON members without outer braces. The doubled braces are fmt's way to write single ones.
Link<SceneObject> ButtonWith(std::string_view components)
{
    const auto button =
        Template::Parse(fmt::format(R"({{"template": "Button", {}, "/Label": {{"BCTMPro": {{}}}}}})", components), "test")
            ->Instantiate(nullptr);
    // One frame runs before the button is handed out, so that its components have had their start
    // when a test reads or presses it.
    Frame::Step(0.02);
    return button;
}

using LockedButtons = PopupTest;

TEST_F(LockedButtons, ShowWhyTheyAreLockedOrDisappear)
{
    // Content 1 gets an opening condition and content 2 has no row here, so the cases below can
    // pick a locked or a free content by number.
    SetTable(DungeonTables, "opencontents", R"([{"ContentsID": 1, "OpenType": 2, "OpenValue": 9}])");
    const DateTime now = BMUserInfo::GetTime();
    // Both lock events run from yesterday to tomorrow, which puts the current time well inside
    // them.
    for (const std::int32_t lock : {8001, 8007})
        BMEvent::vecEventInfo().push_back(
            Ref<BREventInfo>::Of({.ID = lock, .tmStart = now.AddDays(-1), .tmEnd = now.AddDays(1)}));

    // An empty reason stands for an open button. The third case has both locks at once, a content
    // not yet open and an event, and expects the event's text. The fourth has the event lock alone
    // and expects the button to vanish as well.
    const struct {
        const char* component;
        const char* fields;
        std::string reason;
        bool isShown = true;
    } cases[] = {
        {"UIButtonLimitContent", R"("contentType": 2, "lockType": "WorldRaid")", ""},
        {"UIButtonLimitContent", R"("contentType": 1)", BMContents::GetContentOpenString(1)},
        {"UIButtonLimitContent", R"("contentType": 1, "lockType": "Guild")", BMString::GetString(7631)},
        {"UIButtonLimitContent", R"("contentType": 2, "lockType": "Roguelike")", BMString::GetString(7631), false},
        {"UIButtonLimitContent2", R"("dungeonID": 5)", ""},
        {"UIButtonLimitContent2", R"("dungeonID": 9)", BMContents::GetContentOpenString(1)},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.fields);
        // The "." in grayScaleImages names the button itself, which is why the material is read
        // from its own Image below, while the cover is the child "Icon".
        const auto button =
            ButtonWith(fmt::format(R"("{}": {{{}, "limitText": "Label", "coverImages": ["Icon"], "grayScaleImages": ["."]}})",
                                   one.component, one.fields));
        // One flag drives four checks: a locked button is unusable, shows its cover and has a
        // material on its image, and an open one has none of these.
        const bool isLocked = !one.reason.empty();
        EXPECT_EQ(button->GetBelow<Label>()->Text(), one.reason);
        EXPECT_EQ(button->Get<Button>()->IsUsable(), !isLocked);
        EXPECT_EQ(button->Find("Icon")->IsOn(), isLocked);
        EXPECT_EQ(bool(button->Get<Image>()->GetMaterial()), isLocked);
        EXPECT_EQ(button->IsOn(), one.isShown);
    }
}

using HelperButtons = PopupTest;

TEST_F(HelperButtons, OpenHelpAndTheWebPageOfThePlayersRegion)
{
    ButtonWith(R"("UIButtonShowHelpContents": {"helpStrings": [30178]})")->Get<Button>()->Press();
    Pass(0.1);
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetString(30178)));

    // The choice of page depends on this nation, so it has to be set before the buttons are
    // pressed.
    BMAuth::Unsaved().selectNationID = ToInt(Language::Japanese);
    // The regional address counts only together with the state RATE. The first case has the
    // Japanese address but no such state, the second has the state but only another region's
    // address, and both fall back to webUrl; the third has both and opens /japan.
    const std::pair<const char*, const char*> cases[] = {
        {R"("webUrl4": "https://example.com/japan")", "/home"},
        {R"("state": "RATE", "webUrl3": "https://example.com/english")", "/home"},
        {R"("state": "RATE", "webUrl4": "https://example.com/japan")", "/japan"},
    };
    for (const auto& [fields, page] : cases) {
        // The first two cases expect the same ending, so a page left open by one would let the
        // next pass without opening anything.
        BMPopupBox::CloseAllPopupBox();
        const auto helper = fmt::format(R"("UIButtonShowWebView": {{"webUrl": "https://example.com/home", {}}})", fields);
        ButtonWith(helper)->Get<Button>()->Press();
        Pass(0.1);
        EXPECT_THAT(ShownTexts(), Contains(testing::EndsWith(page))) << fields;
    }
}

TEST_F(HelperButtons, AToggleShowsAndColoursWhatItNamesFromItsStart)
{
    // Mark stands in both lists, so a single child shows whether visibility and colour follow the
    // toggle together.
    const auto tab = Build(R"({"Toggle": {},
        "UIToggleEventDispatcher": {"clickVisibleObj": ["Mark"], "colorChangeableObj": ["Mark"], "disableColor": "#000000",
            "pressColor": "#FFFFFF"},
        "+Mark": {"Image": {}}})");
    Frames();
    // Going back to off at the end checks that the black disableColor returns after the white
    // pressColor, not just that it was there at first.
    for (const bool isOn : {false, true, false}) {
        tab->Get<Toggle>()->SetOn(isOn);
        EXPECT_EQ(tab->Find("Mark")->IsOn(), isOn);
        EXPECT_EQ(tab->GetBelow<Image>()->GetColor(), isOn ? Color::White() : Color::Black());
    }
}

class Shortcuts : public ScreensTest {
protected:
    Shortcuts()
    {
        // Writes down a scene when its load starts. Taking the trace empties it, so "" in a test
        // means that no move began since the last look.
        BMScene::OnLoadStart().Subscribe(&lifetime, [this](SceneType scene) { trace(scene); });
    }

    static Link<Button> PressShortcut(std::string_view target)
    {
        const auto button = ButtonWith(fmt::format(R"("UIButtonMoveScene": {{"moveScene": "{}"}})", target))->Get<Button>();
        button->Press();
        return button;
    }

    // The test's world lacks most screens.
    void TearDown() override { TakeErrors(); }

    // Must stay above `sent`, which is built from it: members are initialised in the order of
    // their declaration.
    BRNetGameServer& session = BRNetGameServer::Instance();
    Ref<SentCalls> sent = SentCalls::Of(session);
};

TEST_F(Shortcuts, AskTheServerOnceAndMoveOnItsReply)
{
    const auto button = PressShortcut("DIMENSION_ACCESSORY_GACHA");
    // A second later the reply is still outstanding, so the second press must not send another
    // request.
    Pass(1);
    button->Press();
    ASSERT_EQ(sent->messages.size(), 1u);
    EXPECT_EQ(sent->messages.front().ID(), Calls::Rmi_JoinDimensionGachaReq);
    // The press alone moves nowhere; the scene load starts with the acknowledgement below.
    EXPECT_EQ(trace.Take(), "");

    ReplyPublisher::Answer(session, GameServer::OnJoinDimensionGachaAck);
    EXPECT_EQ(trace.Take(), "EDimensionGacha");
}

TEST_F(Shortcuts, DoNotLeadIntoWhatAnEventHasClosed)
{
    const DateTime now = BMUserInfo::GetTime();
    // The events pile up, since none is removed between the rounds. Nothing may be sent in any
    // round, so the message list needs no clearing either.
    for (const auto& [lock, target] : {std::pair(8001, "GUILD_MAIN"), {8006, "TAG_ARENA"}, {8007, "ROGUELIKE_QUEST"}}) {
        BMEvent::vecEventInfo().push_back(
            Ref<BREventInfo>::Of({.ID = lock, .tmStart = now.AddDays(-1), .tmEnd = now.AddDays(1), .Arg1 = "20003"}));
        PressShortcut(target);
        EXPECT_TRUE(sent->messages.empty()) << target;
        EXPECT_EQ(trace.Take(), "") << target;
    }
}

TEST_F(Shortcuts, LeadToTheirScreens)
{
    const auto arena = Ref<BRArenaInfo>::Make();
    // Full membership is what lets GUILD_SUPPORT reach the guild's main screen; the last test
    // shows that an applicant lands in the guild list instead.
    BMUserInfo::State().GuildMember->MemberState = ToInt(BRGuildMember::EMEMBER_STATE::GUILD_MEMBER);
    // A request of 0 means that the press must send nothing, and the default reply then does
    // nothing, so the scene has to start from the press alone. "NONE" expects neither a request
    // nor a scene.
    const struct {
        const char* target;
        const char* scene;
        std::int32_t request = 0;
        std::function<void()> reply = [] {};
    } cases[] = {
        {"NONE", ""},
        {"HERO_DUNGEON", "EHeroDungeonChapterSelect"},
        {"BOSS_DUNGEON", "EBossDungeonStageSelect"},
        {"INVENTORY_RELIC", "EInventory"},
        {"DIMENSION_GAP", "EDimentionGapStageSelect", Calls::Rmi_JoinSceneDimensionGapReq,
         [&] { ReplyPublisher::Answer(session, GameServer::OnUpdateMissions); }},
        {"ARENA", "EPvPEntrance", Calls::Rmi_CheckArenaInfoReq,
         [&] { ReplyPublisher::Answer(session, GameServer::OnCheckArenaInfoAck, arena); }},
        {"TAG_ARENA", "ETagArenaEntrance", Calls::Rmi_CheckTagArenaInfoReq,
         [&] { ReplyPublisher::Answer(session, GameServer::OnCheckTagArenaInfoAck, arena); }},
        {"WORLD_ARENA", "EWorldArenaEntrance", Calls::Rmi_JoinWorldArenaReq,
         [&] { ReplyPublisher::Answer(session, GameServer::OnJoinWorldArenaAck, arena); }},
        {"GUILD_SUPPORT", "EGuildMain", Calls::Rmi_GetGuildInfoReq,
         [&] { ReplyPublisher::Answer(session, GameServer::OnGetGuildInfoAck); }},
    };
    for (const auto& one : cases) {
        sent->messages.clear();
        PressShortcut(one.target);
        // Compares just the first message, so a shortcut may send more after it without failing
        // here.
        EXPECT_EQ(sent->messages.empty() ? 0 : sent->messages.front().ID(), one.request) << one.target;
        one.reply();
        EXPECT_EQ(trace.Take(), one.scene) << one.target;
        Arrive();
    }
    // Pressed once more because the loop sees scene names only, and several tabs could share the
    // inventory; the argument tells which one opens.
    PressShortcut("INVENTORY_RELIC");
    EXPECT_EQ(BMScene::OwnArg<SAInventory>()->tab, ETAP_TYPE::RELIC);
}

TEST_F(Shortcuts, ARefusalIsFinalAndAnApplicantIsNoGuildMember)
{
    PressShortcut("ROGUELIKE_QUEST");
    // LastSent ties the failure to the request that the press has just sent.
    ReplyPublisher::Publish(session.OnRequestFailed, {Calls::Rmi_JoinaHeartHeaterReq, session.LastSent(), 5});
    // An acknowledgement that comes after the refusal must no longer move the player, so the
    // refusal has to drop the pending jump.
    ReplyPublisher::Publish(GameServer::OnJoinaHeartHeaterAck, 0);
    EXPECT_EQ(trace.Take(), "");

    BMUserInfo::State().GuildMember->MemberState = ToInt(BRGuildMember::EMEMBER_STATE::GUILD_WAIT_MEMBER);
    PressShortcut("GUILD_RAID");
    EXPECT_EQ(trace.Take(), "EGuildList");
}

} // namespace
