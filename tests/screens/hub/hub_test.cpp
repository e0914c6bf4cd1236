/*
 * Drives the EMenu scene from outside and checks what the player can then see, by object name or
 * by shown text. The cases change account data on the client or on the server, then let the scene
 * hear of it through a reply published locally, a new login or a reload, and check only after
 * that. A changed field alone is not expected to move the screen, so the order of change, notice
 * and check matters. Server time, the client's time and the device clock are moved separately,
 * because the hub has to cope when they disagree.
 */
#include "account/auth.h"
#include "base/enums/rewards/achievement_type.h"
#include "base/records/events/br_event_info.h"
#include "base/records/events/br_mission_info.h"
#include "base/records/guild/br_guild_member.h"
#include "base/records/shops/br_sell_limit.h"
#include "data/player/offers/missions.h"
#include "data/player/offers/shop.h"
#include "data/player/player_state.h"
#include "data/player/server_time.h"
#include "data/player/user_rank.h"
#include "data/rules/events/event_list.h"
#include "data/rules/missions/achievements.h"
#include "data/rules/missions/mission_info.h"
#include "engine/core/device_clock.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/slider.h"
#include "framework/actions/menu_event_popup.h"
#include "framework/pagers/scroll_snap_rect.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/missions.h"
#include "net/game_server/server_info.h"
#include "net/game_server/session.h"
#include "net/protocol/game/events.h"
#include "net/protocol/game/summons.h"
#include "net/session/reply_publisher.h"
#include "sample/server/core/handler.h"
#include "support/game_test.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

class Hub : public GameTest {
protected:
    Hub()
    {
        // The wait lets whatever the first visit starts run its course before the two lists are
        // emptied. A later TakeRequests then counts only what the case itself caused; the check
        // for exactly one CheckServerInfoReq depends on that.
        Go(SceneType::EMenu);
        Pass(1.5);
        TakeRequests();
        TakeWarnings();
    }

    // Builds the hub again from the account as the client knows it now, without a login. Look
    // objects up by name again afterwards instead of keeping those found before.
    void Revisit()
    {
        BMScene::ReloadScene();
        Settle();
    }
};

TEST_F(Hub, ShowsThePlayerAndWhatCameWhileHeWasAway)
{
    EXPECT_THAT(ShownTexts(), Contains(BMUserInfo::State().NickName));
    EXPECT_THAT(ShownTexts(), Contains(fmt::format("Rank {}", BMUserInfo::GetUserRank())));

    // The change is made on the server alone, so the client can learn the new ProfileID only by
    // signing in after the restart.
    OnServer([] { BMUserInfo::State().ProfileID = 16; });
    RestartBoth();
    Go(SceneType::EMenu);
    EXPECT_EQ(Named("ImgUnitDetail")->ChildList().size(), 1u) << "a portrait without its hero has a figure too";
    ExpectStoreMatchesAccount();
}

TEST_F(Hub, WhatRunsIsToldByTheServersTimeAndNotByTheDevices)
{
    servers.Run([] { Server::Advance(TimeSpan::FromDays(35)); });
    SignIn(PlayerKind::Veteran);
    // Set after the sign-in, so that the sign-in can't correct it, and before Revisit, which
    // decides anew which buttons to show. A button that compared its event's dates with 2010 would
    // stay hidden.
    BMUserInfo::SetCurrentTime(DateTime(2010, 1, 1));
    Revisit();
    for (const auto* name : {"EventBox", "Pass", "Pass2", "Relay", "DimensionGacha"})
        EXPECT_TRUE(IsShown(name)) << name;
}

TEST_F(Hub, TheRelaysButtonGoesWithItsLastMissionAndComesBackWithTheNextRelay)
{
    // With true every relay mission counts as collected and the button must be hidden; with false
    // it must be back. The reply is published without a request, so the hub has to judge the
    // button from the changed missions.
    for (const bool isReceived : {true, false}) {
        for (const auto& mission : BMUserInfo::GetMission(MissionType::RelayMissionEvent))
            mission->IsReceived = isReceived;
        ReplyPublisher::Publish(GameServer::OnCheckEventinfo);
        EXPECT_NE(IsShown("Relay"), isReceived);
    }
}

TEST_F(Hub, WhicheverScreenLearnsOfANewDayItsEventsCome)
{
    servers.Run([] { Server::Advance(TimeSpan::FromDays(5)); });
    // The hub isn't told of the five days directly. The visit to another screen gives the client
    // its chance to notice, and the events must be there on the return.
    Press("FriendUI");
    PressBack();
    Pass(1.5);
    for (const auto* name : {"EventBox", "Pass", "Relay", "DimensionGacha"})
        EXPECT_TRUE(IsShown(name)) << name;
}

TEST_F(Hub, ABadgeGoesOutAlsoWhenItsWorkWasDoneElsewhereOrTheReplyWasLost)
{
    EXPECT_TRUE(IsShown("GuildButtonAlarm"));
    // The guild's badge has more than one source, so raid tickets and both kinds of guild mission
    // are used up together before it is expected to go out.
    BMUserInfo::State().GuildMember->RaidTicketCount = 0;
    for (const MissionType ofGuild : {MissionType::GuildDaily, MissionType::GuildWeekly})
        for (const auto& mission : BMUserInfo::GetMission(ofGuild))
            mission->IsReceived = true;
    ReplyPublisher::Publish(GameServer::OnGetMissionRewardAck, 1);
    EXPECT_FALSE(IsShown("GuildButtonAlarm"));

    const auto onHeroRoad = Named("HeroRoad")->Find("Alarm");
    EXPECT_TRUE(onHeroRoad->IsOn());
    // Claims the milestones on the server only, as if the client had never received the replies.
    // The client still shows the badge until the new login brings the true state.
    OnServer([] {
        for (const auto& milestone : BMMissionAchievement::GetAchievementList(AchievementType::HeroRoad))
            if (BMMissionAchievement::CheckClearMission(milestone->missionID))
                BMUserInfo::AddAchievementMission(milestone->missionID);
    });
    Session().LogInAnew();
    Settle();
    EXPECT_FALSE(onHeroRoad->IsOn());

    Press("PostBtn"); // some of it stays unread
    BMPopupBox::CloseAllPopupBox();
    Settle();
    EXPECT_FALSE(IsShown("PostAlarm"));
    // The coupon's reward arrives as new mail, which must light the badge again although opening
    // the mailbox had put it out.
    GameServer::CouponRewardReq("WELCOME");
    Settle();
    EXPECT_TRUE(IsShown("PostAlarm"));
}

TEST_F(Hub, TheBlacksmithsButtonTellsOfFinishedWorkAndOfAFreeSlot)
{
    const auto told = [] { return std::pair(IsShown("DimensionBlackSmithAlarm"), IsShown("DimensionBlackSmithNewAlarm")); };
    EXPECT_EQ(told(), std::pair(true, true));
    // The removals add up. Without slot 1 the pair is (false, true); once slot 3 is gone as well
    // it is (false, false). The two signs must therefore be judged separately.
    for (const auto& [slot, staysFree] : {std::pair{1, true}, {3, false}}) {
        BMUserInfo::State().dicSceneCardSlot.Remove(slot);
        ReplyPublisher::Publish(GameServer::OnCheckServerinfo);
        EXPECT_EQ(told(), std::pair(false, staysFree));
    }
}

TEST_F(Hub, ANewLoginMakesUpForLostReplies)
{
    OnServer([] {
        BMUserInfo::State().NickName = "Robin";
        BMUserInfo::State().ProfileID = 16;
        BMUserInfo::State().WallPaperID = 2;
    });
    // The hub isn't reloaded in this case, so positions and objects taken before the login can be
    // compared with those after it. The wallpaper shows in the shade moving left, the portrait in
    // a different first child.
    const auto shade = [] { return Named("LeftShade")->transform.AnchoredPosition().x; };
    const float rest = shade();
    const auto before = Named("ImgUnitDetail")->ChildList().front();
    Session().LogInAnew();
    Settle();
    EXPECT_THAT(ShownTexts(), Contains("Robin"));
    EXPECT_LT(shade(), rest);
    EXPECT_NE(Named("ImgUnitDetail")->ChildList().front(), before);
}

TEST_F(Hub, WhatFollowsALoginWaitsForAVisitThatLasts)
{
    BMUserInfo::State().checkLogin = false;
    // LoadScene is used without settling, so the reply comes while the hub is already being left.
    // What it would open must wait for the next visit, and must not be lost either.
    BMScene::LoadScene(SceneType::EUnitList);
    ReplyPublisher::Publish(GameServer::OnCheckServerinfo);
    Settle();
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0);
    Go(SceneType::EMenu);
    EXPECT_GT(BMPopupBox::GetCountActivePopupbox(), 0);
}

TEST_F(Hub, ASaleThatOpensTooLateForOneVisitIsOfferedOnTheNext)
{
    const EPopupboxType Sale = "PopupboxLimitSaleShop"_popup;
    OnServer([] { Server::Count(CollectionType::GachaGetRarenessUnitCount, 2); });
    Refresh();
    // The replies take three seconds, so the one that opens the sale arrives after the player has
    // moved to the unit list. No popup may appear there; the next hub visit offers it, and the
    // visit after that doesn't repeat it.
    servers.DelayReplies(3);
    Revisit();
    Go(SceneType::EUnitList);
    Pass(3);
    EXPECT_FALSE(IsOpen(Sale));
    for (const bool isOffered : {true, false}) {
        Go(SceneType::EMenu);
        EXPECT_EQ(IsOpen(Sale), isOffered);
        Go(SceneType::EUnitList);
    }
}

TEST_F(Hub, ADoorThatWasRefusedStaysShutUntilItIsPressedAgain)
{
    RefuseNext("JoinDimensionGachaReq");
    Press("SummonBtn");
    PressBack();
    // The refusal was used up by the first press, so this request can succeed. It must still not
    // change the scene, because the wish to enter ended with the refusal and nobody has pressed
    // the button since.
    GameServer::JoinDimensionGachaReq(-1, 0, -1);
    Settle();
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EMenu);

    Press("SummonBtn");
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EDimensionGacha);
}

TEST_F(Hub, TheBackKeyLeavesPictureModeBeforeItAsksWhetherToQuit)
{
    const auto interface = Named("Interface")->Get<CanvasGroup>();
    Press("PictureModeBtn");
    Pass(0.5);
    EXPECT_EQ(interface->Alpha(), 0);
    EXPECT_FALSE(Named("OpenChat")->IsShown());
    // One press of the back key undoes only picture mode: the interface is fully visible at once
    // and no popup is open. The second press then asks about quitting.
    PressBack();
    EXPECT_TRUE(Named("OpenChat")->IsShown());
    EXPECT_EQ(interface->Alpha(), 1);
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0);
    PressBack();
    EXPECT_TRUE(IsOpen("PopupBoxCloseGame"_popup));
}

TEST_F(Hub, TheHerosSizeIsKeptAndItsSignsComeBackToRest)
{
    const Vec2 rest = Named("SmallImage")->transform.AnchoredPosition();
    // The pauses of 0.14 seconds are short, so a new value can arrive while the signs still move
    // from the last one. They must end exactly at rest and not drift with each interruption.
    for (const float value : {0.8f, 0.4f, 0.0f}) {
        Named("SliderScale")->Get<Slider>()->SetValue(value);
        Pass(0.14);
    }
    Pass(1);
    EXPECT_EQ(Named("SmallImage")->transform.AnchoredPosition(), rest);
    const float smallest = Named("ImgUnitDetail")->transform.LocalScale().x;
    EXPECT_LT(smallest, 0.9f);

    Revisit();
    // What is stored is the slider's value, not the resulting scale. Zero is a valid choice and
    // must not be taken for a missing one when the scale is worked out again.
    EXPECT_EQ(BMAuth::State().unitDetailScale, 0);
    EXPECT_FLOAT_EQ(Named("ImgUnitDetail")->transform.LocalScale().x, smallest);
}

TEST_F(Hub, AfterTheDayHasChangedAnEventButtonRefreshesOnceBeforeItOpens)
{
    DeviceClock::Advance(TimeSpan::FromHours(24));
    servers.DelayReplies(1);
    // Pressed directly, without waiting for things to settle, so that the second press at 0.4
    // seconds falls within the reply's delay of one second. Both presses together may cause only
    // one refresh.
    Named("Attendance")->FindBelow("IconBtn")->Get<Button>()->Press();
    Pass(0.4);
    Named("Attendance")->FindBelow("IconBtn")->Get<Button>()->Press();
    Pass(5);
    const auto requests = TakeRequests();
    EXPECT_EQ(std::ranges::count(requests, "CheckServerInfoReq"), 1);
    EXPECT_THAT(requests, Contains("CheckEventInfoReq"));
}

TEST_F(Hub, AnEventThatEndsWhileTheHubStandsNoLongerOpens)
{
    // An event whose end equals the present moment already counts as over. The button is still
    // standing when pressed, so the press itself has to notice the end and take the button away.
    for (const auto& event : BMEvent::vecEventInfo())
        event->tmEnd = BMUserInfo::GetTime();
    Named("EventBox")->FindBelow("IconBtn")->Get<Button>()->Press();
    Settle();
    EXPECT_FALSE(BMPopupBox::FrontPopup());
    EXPECT_FALSE(IsShown("EventBox"));
}

TEST_F(Hub, TheStripLeafsBackAndForthAndASaleGoesWhenItCloses)
{
    // Reads the page after each of five turns. From page 0 the strip goes to 1 and 2, then turns
    // round to 1 and 0 and starts again with 1, instead of jumping from the last page to the
    // first.
    std::string pages;
    for (int turn = 0; turn < 5; ++turn) {
        Pass(3);
        pages += std::to_string(Named("EventStrip")->GetBelow<ScrollSnapRect>()->currentPage.Value());
    }
    EXPECT_EQ(pages, "12101");

    EXPECT_THAT(ShownTexts(), Contains("Wayfarer’s Bundle"));
    DeviceClock::Advance(TimeSpan::FromHours(49));
    Pass(1.1);
    EXPECT_THAT(ShownTexts(), testing::Not(Contains("Wayfarer’s Bundle")));
}

TEST_F(Hub, NoticesAreForRanksAboveTheirsAndOnlyALoginShowsTheSingleOnes)
{
    InstallStandInPopups(R"({"PopupBoxBase": {}})");
    // Makes one notice that is running now the only event, shows the popups for it and tells which
    // of the two kinds came up. Everything is closed again before it returns, so one call can't
    // affect the next.
    const auto opened = [](bool first, std::string place, std::string combined, std::int32_t rank) {
        const auto notice = Ref<BREventInfo>::Make();
        notice->ID = 1002;
        notice->tmStart = BMUserInfo::GetTime().AddHours(-1);
        notice->tmEnd = BMUserInfo::GetTime().AddHours(1);
        std::tie(notice->Arg1, notice->Arg4, notice->Arg5, notice->Arg6) =
            std::tuple("-1", place, combined, std::to_string(rank));
        BMEvent::vecEventInfo() = {notice};
        ShowMenuEventPopup(first);
        const std::pair shown(BMPopupBox::CheckPopupBox("PopupboxEvent"_popup),
                              BMPopupBox::CheckPopupBox("PopupBoxEventCombined"_popup));
        Frames(3);
        BMPopupBox::CloseAllPopupBox();
        Frames(3);
        return shown;
    };
    const std::int32_t rank = BMUserInfo::GetUserRank();
    // The player's rank must exceed the notice's: rank - 1 lets it through, an equal rank doesn't.
    // Without a login only the combined popup comes, and a place of "5" suppresses both kinds even
    // at login.
    EXPECT_EQ(opened(true, "-1", "-1", rank - 1), std::pair(true, false));
    EXPECT_EQ(opened(true, "-1", "-1", rank), std::pair(false, false));
    EXPECT_EQ(opened(false, "-1", "-1", 0), std::pair(false, false));
    EXPECT_EQ(opened(false, "-1", "1", 0), std::pair(false, true));
    EXPECT_EQ(opened(true, "5", "1", 0), std::pair(false, false));
}

} // namespace
