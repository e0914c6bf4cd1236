/*
 * Checks the three series of gifts for daily visits: the daily one, the welcome series chosen by
 * the kind of player, and the one of seven days. Time is moved on the server, the gifts are
 * claimed by request, and the counters of visits and of rewards are compared, the gap between the
 * two being the gifts still due. Other parts that hang on a visit are covered too, namely the
 * popup, the weekly mission and the mail with gifts not taken in time.
 */
#include "base/enums/modes/season_type.h"
#include "base/record_lists.h"
#include "base/records/events/br_mission_info.h"
#include "data/player/offers/events.h"
#include "data/player/offers/missions.h"
#include "data/player/player_state.h"
#include "data/player/records/br_post_client_info.h"
#include "data/player/seasons.h"
#include "data/player/server_time.h"
#include "data/rules/events/event_lookups.h"
#include "data/rules/events/events.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "framework/popups/bm_popup_box.h"
#include "net/protocol/game/events.h"
#include "sample/server/core/handler.h"
#include "support/game_test.h"
#include "widgets/cells/resource_reward.h"

using namespace Server;
using testing::Contains, testing::ElementsAre;

namespace {

// A veteran, who has taken the gifts up to the day before.
class AttendanceTest : public GameTest {
protected:
    // These three read the store at each call, since the record may be another one after a reply.
    // They dereference it, so the event has to be running.
    static const BRAttendanceInfo& Daily() { return *BMUserInfo::State().Attendance; }
    static const BRAttendanceEvent2& SevenDays() { return *BMUserInfo::GetAttendanceEvent2Info(); }
    static const BRAttendanceEvent& Welcome()
    {
        return *BMUserInfo::GetAttendanceEventInfo(ToInt(BMUserInfo::GetAttendanceEventType()->type));
    }

    // Sends all three claims before it waits for an answer. One call takes one gift of each
    // series, and what the server refused is left for TakeRefusal.
    void ClaimAll()
    {
        GameServer::AttendanceRewardReq();
        GameServer::GetAttendanceEventRewardReq();
        GameServer::AttendanceEvent2RewardReq();
        servers.AwaitReplies();
    }
};

} // namespace

TEST_F(AttendanceTest, ItsPopupLeadsFromTheGiftToTheDailyMissions)
{
    const auto isShown = [](std::string_view name) { return IsShown(name); };
    const auto hasBadge = [] { return Scene::Root().FindBelow("AttendanceToggle")->FindBelow("Alarm")->IsShown(); };
    BMPopupBox::ShowPopupBox("PopupBoxAttendance"_popup);
    Settle();
    EXPECT_TRUE(isShown("AttendanceObj") && hasBadge());

    // Any cell asks for the gift that is due.
    TakeRequests();
    // Every cell is pressed before a reply can arrive, and still a single request may go out.
    for (const auto& cell : Scene::Root().FindBelow("AttendanceObj")->GetAllBelow<ResourceReward>())
        cell->Object()->Get<Button>()->Press();
    Settle();
    EXPECT_THAT(TakeRequests(), ElementsAre("AttendanceRewardReq"));
    EXPECT_EQ(Daily().iRewardCount, 12);
    EXPECT_FALSE(hasBadge());
    ExpectStoreMatchesAccount();

    BMPopupBox::CloseAllPopupBox();
    Settle();
    BMPopupBox::ShowPopupBox("PopupBoxAttendance"_popup);
    Settle();
    // With the gift taken, the popup opens on the daily missions, where one can be claimed
    // straight away.
    EXPECT_FALSE(isShown("AttendanceObj"));
    Press("ReceiveBtn");
    EXPECT_THAT(TakeRequests(), Contains("GetMissionRewardReq"));
}

TEST_F(AttendanceTest, EachDayGivesEachGiftOnce)
{
    EXPECT_TRUE(BMEvent::GetIsAttendanceAlram() && BMEvent::GetIsForeDayEventAlram() && BMEvent::GetIsSevenDayEventAlram());
    ClaimAll();
    EXPECT_EQ(TakeRefusal(), 0);
    EXPECT_FALSE(BMEvent::GetIsAttendanceAlram() || BMEvent::GetIsForeDayEventAlram() || BMEvent::GetIsSevenDayEventAlram());
    // Asks again on the same day. The server must refuse, and the counters below must stand where
    // the first round left them.
    ClaimAll();
    EXPECT_EQ(TakeRefusal(), NotAllowed);
    EXPECT_EQ(Daily().iRewardCount, 12);
    EXPECT_EQ(Welcome().RewardCount, 2);
    EXPECT_EQ(SevenDays().RewardCount, 2);

    Advance(TimeSpan::FromDays(1));
    ClaimAll();
    EXPECT_EQ(Daily().iRewardCount, 13);
    ExpectStoreMatchesAccount();
}

TEST_F(AttendanceTest, ALongAbsenceCountsAsOneDayAndBringsAWelcomeBack)
{
    // Moves the server's clock alone while the player is away; he signs in afterwards.
    servers.Run([] { Server::Advance(TimeSpan::FromDays(40)); });
    SignIn(PlayerKind::Veteran);
    Refresh();
    // Forty days add one visit to the twelve before. The seven-day series, by contrast, starts
    // over, with its gift of the first day not yet taken.
    EXPECT_EQ(Daily().iAttendanceCount, 13);
    EXPECT_EQ(Welcome().EventType, ToInt(UserCondition::Event1003_Condition_Return));
    EXPECT_EQ(Welcome().AttendanceCount, 1);
    EXPECT_EQ(SevenDays().AttendanceCount, 1);
    EXPECT_EQ(SevenDays().RewardCount, 0);
    // Matches a mail with exactly one gift, 600 of LvUpMet, so a mail that merely includes it
    // would not pass.
    const auto bringsSpringGift = [](const BRPostClientInfo& mail) {
        const auto& gifts = mail.post->vecRewardInfo;
        return gifts.size() == 1 && gifts[0]->Type1 == ToInt(ResourceType::LvUpMet) && gifts[0]->Value1 == 600;
    };
    EXPECT_TRUE(AnyOf(BMUserInfo::State().PostInfo.Values(), bringsSpringGift)) << "he had not taken it in time";
}

TEST_F(AttendanceTest, TheFirstVisitOfAWeekCountsForItsMission)
{
    constexpr std::int32_t VisitsThisWeek = 104;
    const auto visits = [] {
        const auto start = BMUserInfo::GetMission(VisitsThisWeek)->StartCollectionValue;
        return BMMission::GetMissionInfo(VisitsThisWeek)->CheckMissionProgress(start).cur;
    };
    // Goes to one minute after the week's end, so that the visit is the first of the new week and
    // the count has to be 1, not 0.
    Advance(*BMUserInfo::GetSeasonEnd(SeasonType::Weekly) - BMUserInfo::GetTime() + TimeSpan::FromMinutes(1));
    EXPECT_EQ(visits(), 1);
    Advance(TimeSpan::FromDays(1));
    EXPECT_EQ(visits(), 2);
}

TEST_F(AttendanceTest, ItWaitsAtTheLastDayAndBeginsAnewAfterTheLastGift)
{
    for (std::int32_t day = 0; day < 17; ++day) {
        Advance(TimeSpan::FromDays(1));
        EXPECT_LE(SevenDays().AttendanceCount, 7);
    }
    // Nothing was claimed in the 17 days, so the daily count has stopped at the length of its set
    // of rewards.
    EXPECT_EQ(Daily().iAttendanceCount, CountOf(BMResource::GetAttendanceInfo(Daily().iRewardSetID)));
    // One gift is taken per round until the rewards have caught up with the visits. After the last
    // one the next day has to start a new set, with one visit and no reward.
    for (std::int32_t day = Daily().iRewardCount; day < Daily().iAttendanceCount; ++day)
        ClaimAll();
    Advance(TimeSpan::FromDays(1));
    EXPECT_EQ(Daily().iAttendanceCount, 1);
    EXPECT_EQ(Daily().iRewardCount, 0);
}
