/*
 * Checks mail, rewarded videos, friends, missions and the profile from the hub, partly by pressing
 * through the popups and partly by sending requests directly where the screen would hold them
 * back. OnServer changes the server's side, and Refresh brings the client up to date where a test
 * needs that. Results are read as differences in gold or diamonds, as requests sent or as
 * refusals. ExpectStoreMatchesAccount then compares the client's store with the account, which
 * catches a change that was made on one side only.
 */
#include "base/enums/modes/season_type.h"
#include "base/records/account/br_advertising_reward.h"
#include "base/records/account/br_season_value.h"
#include "base/records/events/br_mission_info.h"
#include "base/records/social/br_friend_info.h"
#include "base/records/social/br_post_info.h"
#include "content/assets/asset.h"
#include "data/player/offers/advertising.h"
#include "data/player/offers/missions.h"
#include "data/player/player_state.h"
#include "data/player/possessions/resources.h"
#include "data/player/records/br_post_client_info.h"
#include "data/player/seasons.h"
#include "data/player/server_time.h"
#include "data/player/social/friends.h"
#include "data/player/social/mail.h"
#include "data/rules/missions/missions.h"
#include "engine/core/device_clock.h"
#include "engine/platform/services/stand_in.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/actions/admob.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/social.h"
#include "net/protocol/game/missions.h"
#include "net/protocol/game/profile.h"
#include "net/protocol/game/social.h"
#include "net/session/reply_publisher.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/mail.h"
#include "screens/social/mail/post_scroll_view.h"
#include "screens/social/mail/post_simple.h"
#include "support/game_test.h"
#include "widgets/social/friend_scroll_view.h"

using testing::Contains;
using testing::IsEmpty;
using enum PostType;
using Relation = BRFriendInfo::TYPE;

namespace {

class Social : public GameTest {
protected:
    Social() { Go(SceneType::EMenu); }

    static std::int64_t Gold() { return BMUserInfo::GetResourceValue(ResourceType::Gold); }
    static std::size_t Count(Relation relation) { return BMUserInfo::GetFriendList(relation).size(); }

    // Closes what lies over the feature's own popup.
    void Dismiss()
    {
        // A popup may close by itself during the 1.5, so they are counted again before the press;
        // otherwise PressBack could close the feature's own popup. Six tries keep the loop from
        // running on if something won't close.
        for (int tries = 0; tries < 6 && BMPopupBox::GetCountActivePopupbox() > 1; ++tries) {
            Pass(1.5);
            if (BMPopupBox::GetCountActivePopupbox() > 1)
                PressBack();
        }
    }
};

TEST_F(Social, MailIsReadClaimedAndDeletedAndWhatWasReadStaysRead)
{
    const std::int64_t gold = Gold();
    Press("PostBtn");
    Press("Content/Origin");
    EXPECT_THAT(ShownTexts(), Contains("The roads are open again")) << "what expires comes first";
    Press("PostAcceptBtn");
    Dismiss();
    EXPECT_TRUE(Scene::Root().FindBelow("EventPostAlarm")->IsOn()) << "the hub's mark stands for this tab, too";
    Press("EventPostToggle");
    Press("AllReceiveBtn");
    Dismiss();
    EXPECT_EQ(Gold(), gold + 15'000);
    Press("SystemPostToggle");
    EXPECT_FALSE(Scene::Root().FindBelow("EventPostAlarm")->IsOn());
    Press("EventPostToggle");
    // Everything on this tab has been claimed, so a second press must not send anything. The
    // requests of the first are dropped here to make that visible.
    TakeRequests();
    Press("AllReceiveBtn");
    EXPECT_THAT(TakeRequests(), IsEmpty());

    Press("ReceivePostToggle");
    Press("Content/Origin");
    Press("PostDelBtn");
    EXPECT_EQ(BMUserInfo::GetPostList(PostType_Received).size(), 2u);

    Press("PlayerPostToggle");
    Press("Content/Origin");
    PressBack();
    ExpectStoreMatchesAccount();
    // The letter was only opened and closed, with no claim, and its read state must survive the
    // restart of both sides.
    RestartBoth();
    EXPECT_EQ(BMUserInfo::GetPostList(PostType_User).at(0)->state, PostState::State_Read);
}

TEST_F(Social, ALateClaimLeavesTheLetterThatWasOpenedMeanwhile)
{
    Press("PostBtn");
    Press("Content/Origin");
    servers.DelayReplies(1);
    SimulatedInput::TapNamed("PostAcceptBtn");
    // The second letter is opened at 0.4, while the reply to the first claim is due at 1. When it
    // arrives, it may close only the letter it belongs to.
    Pass(0.4);
    EXPECT_TRUE(SimulatedInput::Tap(Scene::Root().GetBelow<PostScrollView>()->item.at(1)->Object()));
    const std::string title = Named("PostTitleText")->Get<Label>()->Text();
    Pass(2);
    Dismiss();
    EXPECT_TRUE(IsShown("PostObj"));
    EXPECT_EQ(Named("PostTitleText")->Get<Label>()->Text(), title);
    Press("PostAcceptBtn");
    Dismiss();
    EXPECT_FALSE(IsShown("PostObj"));
}

TEST_F(Social, MailThatIsClaimedTwiceHasExpiredOrFindsNoRoomGivesAndLosesNothing)
{
    // Sends the claim past the screen, which may not offer it a second time. The result is 0 if
    // the server accepted it.
    const auto claim = [this](const Ref<BRPostInfo>& mail) {
        GameServer::GetPostRewardReq(mail);
        Settle();
        return TakeRefusal();
    };
    const auto mails = BMUserInfo::GetPostList(PostType_System);
    // The list has what expires at the front, so the last entry can still be claimed and the first
    // one is gone after ten hours.
    const auto expiring = mails.front()->post, lasting = mails.back()->post;
    EXPECT_EQ(claim(lasting), 0);
    EXPECT_NE(claim(lasting), 0);
    DeviceClock::Advance(TimeSpan::FromHours(10));
    EXPECT_NE(claim(expiring), 0);

    Ref<BRPostInfo> bulky;
    OnServer([&] {
        // No room for artifacts is left, so a mail that carries one can't be paid out.
        Server::Holding(ResourceType::Artifact_Inven_Max)->Value1 = 0;
        // The copy keeps the test from working on the server's own record outside OnServer.
        bulky = Server::SendMail(1, 1, {Ref<BRResourceInfo>::Of({ResourceType::Artifact, 30103, -1, 1})}).Clone();
    });
    // The client must hear of the new mail first, since GetPost looks it up in the client's store.
    Refresh();
    EXPECT_NE(claim(bulky), 0);
    // A failed claim must leave the reward open, so that it can be fetched once there is room.
    EXPECT_FALSE(BMUserInfo::GetPost(bulky->UID)->post->ReceivedReward);
    ExpectStoreMatchesAccount();
}

TEST_F(Social, AWatchedVideosRewardOutlastsARefusal)
{
    StandIn::For(Service::RewardedAds).outcome = ServiceOutcome::Success;
    BMAdmob::Start();
    const std::int64_t gold = Gold();
    const auto pressShowAd = [this] {
        Press("BtnShowAd");
        Pass(1);
        Dismiss();
    };
    Press("PostBtn");
    Press("BtnAd");
    // Watching only makes the reward acceptable. The second press asks for it and is refused, and
    // the third is paid: a single 2000 without another video.
    pressShowAd();
    RefuseNext("AdvertisingRewardReq");
    pressShowAd();
    EXPECT_EQ(Gold(), gold);
    pressShowAd();
    EXPECT_EQ(Gold(), gold + 2000);
    EXPECT_FALSE(BMAdmob::IsRewardAcceptable(AdvertisingType::AdvertisingType_PostReward));
    ExpectStoreMatchesAccount();

    const auto left = [] { return Named("BtnAdText")->Get<Label>()->Text(); };
    const std::string today = left();
    Advance(TimeSpan::FromDays(1));
    EXPECT_NE(left(), today) << "of the day before";

    const auto mark = Named("BtnAd")->Find("Chosen");
    EXPECT_TRUE(mark->IsShown());
    Press("EventPostToggle");
    EXPECT_FALSE(mark->IsShown()) << "no letter is open";
}

TEST_F(Social, AVideoCanBeWatchedWhenOnlyTheServerKnowsThatSomeAreLeft)
{
    constexpr auto mailAd = AdvertisingType::AdvertisingType_PostReward;
    StandIn::For(Service::RewardedAds).outcome = ServiceOutcome::Success;
    BMAdmob::Start();
    OnServer([] {
        // The server counts no video today and the client 99. Both records carry the current
        // season and time, so that they count for this day, and the client must not refuse by its
        // own number.
        BMUserInfo::AddAdvertisingReward({Ref<BRAdvertisingReward>::Of({ToInt(mailAd), 0, Server::Season(), Server::Now()})});
    });
    BMUserInfo::AddAdvertisingReward({Ref<BRAdvertisingReward>::Of(
        {ToInt(mailAd), 99, BMUserInfo::GetBRSeasonValue(SeasonType::Daily)->iSeasonValue, BMUserInfo::GetTime()})});
    ASSERT_EQ(BMUserInfo::GetUserAdvertisingRewardCount(ToInt(mailAd)), 99);
    Press("PostBtn");
    Press("BtnAd");
    Press("BtnShowAd");
    Pass(1);
    EXPECT_TRUE(BMAdmob::IsRewardAcceptable(mailAd));
    // The screen must be free for touches again after the video.
    EXPECT_FALSE(Scene::Root().FindBelow("TouchBlocker")->IsOn());
}

TEST_F(Social, ACompactMailRowShowsItsSubjectAsWrittenAndGreysOnceRead)
{
    const auto mail = BMUserInfo::GetPostList(PostType_System).front();
    Link<PostSimple> row;
    BMAsset::InstantiateAsObservable("popupbox", "PostSimple").Subscribe(&Owner::Program(), [&](Link<SceneObject> made) {
        row = made->Get<PostSimple>();
    });
    // The row is handed over by the subscription, so it may not be used before things have
    // settled.
    Settle();
    row->SetPost(mail);
    EXPECT_EQ(row->title->Text(), mail->post->Subjects);
    // Month before day, with two digits each: a mail of 3 July begins with "Sent 07/03".
    EXPECT_THAT(row->date->text()->Text(),
                testing::StartsWith(fmt::format("Sent {:02}/{:02}", mail->post->RegDate.Month(), mail->post->RegDate.Day())));
    EXPECT_FALSE(row->imgPost->GetMaterial());
    BMUserInfo::SetReadPost(mail->post->UID);
    // SetPost is called again so that the row takes over the read state; a material on the picture
    // then marks it as read.
    row->SetPost(mail);
    EXPECT_TRUE(row->imgPost->GetMaterial());
}

TEST_F(Social, FriendsAreFoundAcceptedGivenToOnceADayAndDeleted)
{
    const std::size_t friends = Count(Relation::Friend);
    const std::int64_t gold = Gold();
    Press("FriendUI");
    // Both requests go out before either is answered, as with a double tap. The list and one
    // profile make two popups; a second profile would make three.
    for (int press = 0; press < 2; ++press)
        GameServer::GetUserInfoReq(BMUserInfo::GetFriendList(Relation::Friend).front()->AccountID);
    Settle();
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 2) << "one profile over the list";
    Dismiss();
    Press("AllSendBtn");
    Dismiss();
    // Each friend brings 500, so three of them would add 1500.
    EXPECT_EQ(Gold(), gold + 500 * std::int64_t(friends));
    EXPECT_FALSE(Scene::Root().FindBelow("AllSendBtn")->Get<Button>()->IsUsable());
    TakeRequests();
    // The day's gifts are spent, so neither button may send anything.
    for (const char* spent : {"FriendSendGiftBtn", "FriendReceiveGfitBtn"}) {
        Press(spent);
        Dismiss();
    }
    EXPECT_THAT(TakeRequests(), IsEmpty());

    Press("TapApplyBtn");
    Press("AcceptYesBtn");
    Press("AccpetNoBtn");
    Press("TapFindBtn");
    Press("FindBtn");
    Dismiss();
    // One request is accepted, one declined and one stranger asked, which leaves two new friends
    // and no open request.
    EXPECT_EQ(Count(Relation::Friend), friends + 2);
    EXPECT_EQ(Count(Relation::Assept), 0u);

    Press("TapFriendsBtn");
    Press("FriendDelBtn");
    Press("Yes");
    EXPECT_THAT(ShownTexts(), Contains(fmt::format("{}/30", friends + 1)));
    ExpectStoreMatchesAccount();
}

TEST_F(Social, AFriendWhoReturnsTheSameDayGivesAndGetsNothingASecondTime)
{
    const std::int32_t neighbour = BMUserInfo::GetFriendList(Relation::Friend).front()->AccountID;
    const auto exchangeGifts = [&] {
        // Measures the gain of this one exchange, so the calls can be compared whatever the player
        // owned before.
        const std::int64_t gold = Gold();
        GameServer::UpdateFriendPointReq({neighbour}, {neighbour});
        Settle();
        return Gold() - gold;
    };
    const auto sent = [&] { return BMUserInfo::GetFriend(neighbour)->tmPointSend; };
    EXPECT_EQ(exchangeGifts(), 500);
    const DateTime first = sent();
    // Looks from the neighbour's side, where this player is the friend. His id is captured
    // beforehand, because under Server::As the state is the neighbour's.
    OnServer([neighbour, own = BMUserInfo::State().AccountID] {
        Server::As(neighbour, [own] { EXPECT_TRUE(BMUserInfo::CheckSameSeasonDay(BMUserInfo::GetFriend(own)->tmPointRecv)); });
    });

    // A minute later a newly written time would differ from the first. Without this step the check
    // that tmPointSend is unchanged might pass by chance.
    DeviceClock::Advance(TimeSpan::FromMinutes(1));
    GameServer::DelFriendReq(neighbour);
    Settle();
    GameServer::ApplicationFriendReq(neighbour);
    Refresh();
    EXPECT_EQ(exchangeGifts(), 0);
    EXPECT_EQ(sent(), first);
    Advance(TimeSpan::FromHours(24));
    EXPECT_EQ(exchangeGifts(), 500);
    EXPECT_GT(sent(), first);
}

TEST_F(Social, AMissionPaysOnceAndTheNextDayCountsFromNothing)
{
    const std::int64_t gold = Gold();
    Press("MissionUI");
    Press("ReceiveBtn");
    Dismiss();
    EXPECT_EQ(Gold(), gold + 3000);
    // Asks directly for the mission just paid, since the popup may no longer offer it; the server
    // has to refuse.
    GameServer::GetMissionRewardReq({1}, true);
    Settle();
    EXPECT_NE(TakeRefusal(), 0);

    OnServer([] { Server::Count(CollectionType::FriendPointSendCount, -1, 5); });
    Refresh();
    EXPECT_TRUE(BMMission::CheckClearMission(5));
    Advance(TimeSpan::FromHours(24));
    // Both halves must be false: the reward can be earned again, and the five gifts of yesterday
    // no longer count.
    EXPECT_FALSE(BMUserInfo::GetMission(1)->IsReceived || BMMission::CheckClearMission(5));
    ExpectStoreMatchesAccount();
}

TEST_F(Social, AFullListTakesNoFurtherFriend)
{
    OnServer([] {
        // Thirty entries reach the limit that the list shows as "/30".
        for (std::int32_t id = 1; id <= 30; ++id)
            BMUserInfo::AddFriend(Ref<BRFriendInfo>::Of({.AccountID = id, .Type = ToInt(Relation::Friend)}));
    });
    Press("FriendUI");
    Press("TapFindBtn");
    const auto strangers = [] { return Scene::Root().GetBelow<FriendScrollView>()->item.size(); };
    const std::size_t found = strangers();
    Press("FindBtn");
    EXPECT_THAT(ShownTexts(), Contains("Your list of friends is full."));
    Press("Confirm");
    // Leaving the tab and coming back has the strangers listed anew, so a lost one would be missed
    // here.
    Press("TapFriendsBtn");
    Press("TapFindBtn");
    EXPECT_EQ(strangers(), found) << "whoever could not be asked is still a stranger";
}

TEST_F(Social, NamePortraitAndWallpaperAreChangedAndOnlyTheFirstNameIsFree)
{
    const auto diamonds = [] { return BMUserInfo::GetResourceValue(ResourceType::TotalCash); };
    const auto rename = [this](std::string_view name, std::string_view button) {
        Press("ChangeNickname/NickName");
        // Twelve presses clear the old name, or the new one would be added to it.
        for (int letter = 0; letter < 12; ++letter)
            SimulatedInput::PressKey(Key::Backspace);
        SimulatedInput::Type(name);
        Press(button);
        Pass(2.5);
    };
    const std::int64_t before = diamonds();
    Press("Interface/MyInfo");
    Press("Buttons/BtnChangeName");
    TakeRequests();
    // A single letter and a name with a space are turned down before a request is sent.
    for (const char* unfit : {"A", "Two words"})
        rename(unfit, "BtnFreeChangeName");
    EXPECT_THAT(TakeRequests(), IsEmpty());
    RefuseNext("NickNameChangeReq");
    rename("Taken", "BtnFreeChangeName");
    Press("Confirm");
    // The refusal of "Taken" must not use up the free change, so the free button still serves for
    // "Robin". Only "Marian" is paid for, which makes 200 in all.
    rename("Robin", "BtnFreeChangeName");
    Press("Buttons/BtnChangeName");
    rename("Marian", "ChangeNickname/BtnChangeName");
    EXPECT_EQ(BMUserInfo::State().NickName, "Marian");
    EXPECT_EQ(diamonds(), before - 200);

    const auto choose = [this](std::string_view view, std::size_t cell) {
        EXPECT_TRUE(SimulatedInput::Tap(Scene::Root().FindBelow(view)->FindBelow("Content")->Children().at(cell)));
        Settle();
    };
    const std::int32_t portrait = BMUserInfo::State().ProfileID;
    Press("BtnChangehero");
    choose("ChangeProfile", 3);
    // The first press is refused and the portrait stays as it was; the second one, with the same
    // choice, goes through.
    RefuseNext("RepresentProfileChangeReq");
    Press("BtnChangeProfile");
    Dismiss();
    Press("BtnChangeProfile");
    EXPECT_NE(BMUserInfo::State().ProfileID, portrait);

    Press("BtnChangeBack");
    choose("ChangeBackImage", 3);
    // The fourth picture can be looked at, but its button takes no tap. The third is owned and
    // becomes wallpaper 2.
    EXPECT_FALSE(SimulatedInput::TapNamed("BtnChangeImg")) << "he does not own it";
    choose("ChangeBackImage", 2);
    Press("BtnChangeImg");
    EXPECT_EQ(BMUserInfo::State().WallPaperID, 2);
    ExpectStoreMatchesAccount();
}

TEST_F(Social, ASearchThatFindsAFriendSuggestsNobodyAndWhoeverWasRefusedIsFoundAgain)
{
    Press("FriendUI");
    Press("TapFindBtn");
    GameServer::FindFriendReq(BMUserInfo::GetFriendList(Relation::Assept).front()->Nickname, /*IsAccountID=*/false);
    Settle();
    EXPECT_THAT(ShownTexts(), Contains(testing::HasSubstr("Look under “Requests”")));
    PressBack();
    TakeRequests();
    const auto find = [this](const Ref<BRFriendInfo>& player) {
        // Puts the search result in place by hand and announces it, so the test decides who was
        // found without asking the server.
        BMUserInfo::State().Findfriends = {player};
        ReplyPublisher::Publish(GameServer::OnUpdateFriends, 0);
        Settle();
    };
    find(BMUserInfo::GetFriendList(Relation::Friend).front());
    EXPECT_THAT(TakeRequests(), testing::Not(Contains("RecomFriendListReq")));

    // The client's store still holds this player as removed, while the search returns him with no
    // relation. The old entry must not hide him, so one row is shown.
    BMUserInfo::AddFriend(Ref<BRFriendInfo>::Of({.AccountID = 99, .Type = ToInt(Relation::RemoveFriend)}));
    find(Ref<BRFriendInfo>::Of({.AccountID = 99, .Type = ToInt(Relation::None)}));
    EXPECT_EQ(Scene::Root().GetBelow<FriendScrollView>()->item.size(), 1u);
}

} // namespace
