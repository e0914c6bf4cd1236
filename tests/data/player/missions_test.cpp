/*
 * Checks missions and the badges that announce rewards, together with the hero pass built on them.
 * The fixture lays small mission tables and puts missions into one of three stages, and the tests
 * then ask which badge shows or which reward can be claimed. The tables have to be laid before the
 * questions are asked, while held missions, parties, events and shop entries are added as a test
 * goes on. One test also watches the calls sent to the game server, to see when a claim is
 * repeated.
 */
#include "base/enums/modes/season_type.h"
#include "base/enums/rewards/collection_type.h"
#include "base/enums/rewards/eevent.h"
#include "base/enums/rewards/hero_pass2_reward_receving_state.h"
#include "base/enums/rewards/hero_pass2_reward_type.h"
#include "base/enums/rewards/mission_type.h"
#include "base/enums/rewards/resource_type.h"
#include "data/player/alarms.h"
#include "data/player/battles/guild_battles.h"
#include "data/player/br_local_data.h"
#include "data/player/change_set.h"
#include "data/player/offers/hero_pass.h"
#include "data/player/offers/missions.h"
#include "data/player/offers/shop.h"
#include "data/player/player_test.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/resources.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "data/rules/missions/mission_info.h"
#include "engine/core/ref.h"
#include "net/game_server/missions.h"
#include "net/protocol/game/missions.h"
#include "net/session/br_net_game_server.h"
#include "net/session/reply_publisher.h"
#include "support/sent_calls.h"

using namespace BMUserInfo;

namespace {

// Every mission here is cleared by clearing the dungeon that has its id.
class PlayerMissions : public WorldTest {
protected:
    // Builds the JSON table from field lists without braces, adding the fields that are the same
    // for all rows. At least one row is needed, since the opening bracket is written with the
    // first. The reward table is emptied as well, so a test that needs rewards must set them after
    // this call.
    static void SetMissions(const std::vector<std::string>& rows)
    {
        std::string table;
        for (const auto& row : rows)
            table += fmt::format(R"({}{{"ClearType":6,"ClearVal_2":1,"eventType":-1,{}}})", table.empty() ? "[" : ",", row);
        LayTable(ResourceTables, "missionReward", "[]");
        SetTable(ResourceTables, "missionList", table + "]");
    }

    // Uses one number as mission id, dungeon id and reward group. The text has no braces, so a
    // caller can append further fields, as the AutoClear test does.
    static std::string Row(std::int32_t id, MissionType type, std::int32_t openType = 1, std::int32_t openValue = 1)
    {
        return fmt::format(
            R"("missionID":{0},"ClearVal_1":{0},"missionType":{1},"OpenType":{2},"OpenValue":{3},"RewardGroup":{0})", id,
            ToInt(type), openType, openValue);
    }

    // The stage is made of two things: the received flag and the dungeon counter. Claimable and
    // Claimed set the counter to 1, which meets the ClearVal_2 of 1 in the table, and Running
    // leaves it at 0. Calling it again for the same id moves the mission to another stage.
    enum Stage { Running, Claimable, Claimed };
    static void Hold(std::int32_t id, Stage stage, MissionType type = MissionType::None)
    {
        AddMission(
            New<BRMissionInfo>({.ID = id, .Type = ToInt(type), .StartCollectionValue = 0, .IsReceived = stage == Claimed}));
        SetCounter(CollectionType::DungeonClearCount, id, stage != Running);
    }

    // Puts goods on the shop's list and returns the shared entry, so a test can fill in its
    // contents later. Being listed does not mean being bought.
    static Ref<BRScriptShopInfoEx> Sell(std::int32_t goodsUID)
    {
        return State().ShopScriptInfo[goodsUID] =
                   New<BRScriptShopInfoEx>({New<BRScriptShopInfo>({.GoodsUID = goodsUID, .BuyCount = 1})});
    }

    // Pass 1 has levels at 400, 800 and 1200 points; its points are goods 7001 and its ticket goods 7002.
    static void StartPass(std::int32_t points, std::int32_t claimedNormal, std::int32_t claimedSpecial)
    {
        SetTable(ResourceTables, "passMissions",
                 R"([{"passType":1,"season":1,"index":1,"ClearVal":400},{"passType":1,"season":1,"index":2,"ClearVal":800},
                     {"passType":1,"season":1,"index":3,"ClearVal":1200}])");
        // The claimed numbers are the last level taken on each side: with 2, levels 1 and 2 count
        // as received. The event's last argument ties the ticket goods to the pass.
        AddHeroPassInfo(New<BRHeroPassEvent>({1, 1, claimedNormal, claimedSpecial}));
        AddResource(Amount(ResourceType::HeroPassEventPoint, points, 1));
        RunEvent(EEVENT::EVENT_ID_5018, "1", "1", "7002");
    }
};

} // namespace

TEST_F(PlayerMissions, SelfClearingMissionsAreAskedForOnce)
{
    SetMissions({Row(1, MissionType::DailyMission) + R"(,"AutoClear":1)"});
    auto& session = BRNetGameServer::Instance();
    const auto sent = SentCalls::Of(session);
    // A mission that is still running must not trigger a claim, even though it is marked to clear
    // itself.
    Hold(1, Running);
    CheckServerInfo({});
    EXPECT_TRUE(sent->messages.empty());

    Hold(1, Claimable);
    // This claim made by hand is the first message. It must neither hold back the automatic claim
    // nor let its reply release another one.
    GameServer::GetMissionRewardReq({2}, /*bShowEnable=*/true);
    // The first round adds the automatic claim, giving 2. The reply then answers the claim made by
    // hand, so the second round still counts 2. The next reply belongs to the automatic claim, and
    // the third round may send again, giving 3. Checking twice per round shows that one pending
    // claim blocks the next.
    for (const std::size_t requests : {2, 2, 3}) {
        CheckServerInfo({});
        CheckServerInfo({});
        EXPECT_EQ(sent->messages.size(), requests) << "only the reply to the automatic claim allows another";
        ReplyPublisher::Answer(session, GameServer::OnGetMissionRewardAck);
    }
}

TEST_F(PlayerMissions, TheFiestaBadgeCountsTheDaysReachedUpToSeven)
{
    // The two missions open on day 3 and day 8.
    SetMissions({Row(1, MissionType::Event1011, 4, 3), Row(2, MissionType::Event1011, 4, 8)});
    Hold(1, Claimable);
    Hold(2, Claimable);
    for (const auto& [days, badge] : {std::pair(0, false), {2, false}, {3, true}, {9, true}}) {
        State().AttendanceMissionEvent->AttendanceCount = days;
        EXPECT_EQ(IsAlarmFiestaEvent(), badge) << days;
    }
    // Nine days are reached here, but without an argument the count stops at seven, so the mission
    // of day 8 stays hidden. Passing 8 raises that limit and lets it show.
    Hold(1, Claimed);
    EXPECT_FALSE(IsAlarmFiestaEvent());
    EXPECT_TRUE(IsAlarmFiestaEvent(8));
}

TEST_F(PlayerMissions, TheRelayBadgeGoesOnFromGroupToGroupUntilAllAreDone)
{
    // The open value is the group: mission 1 belongs to group 1 and mission 2 to group 2.
    SetMissions({Row(1, MissionType::RelayMissionEvent, 5, 1), Row(2, MissionType::RelayMissionEvent, 5, 2)});
    Hold(1, Claimable);
    Hold(2, Claimable);
    // Claimable missions alone are not enough; the badge needs the event to be running.
    EXPECT_FALSE(IsAlarmRelayMission());
    RunEvent(EEVENT::EVENT_ID_1021, "1");
    EXPECT_TRUE(IsAlarmRelayMission());

    // With group 1 claimed, the badge goes on to the claimable mission of group 2, so the relay is
    // not yet cleared.
    Hold(1, Claimed);
    EXPECT_TRUE(IsAlarmRelayMission());
    EXPECT_FALSE(BRLocalData::Instance().relayMissionAllClear);
    Hold(2, Claimed);
    EXPECT_FALSE(IsAlarmRelayMission());
    EXPECT_TRUE(BRLocalData::Instance().relayMissionAllClear);

    // The cleared flag must fall back once unclaimed missions return, or a new relay would look
    // finished.
    Hold(1, Claimable);
    Hold(2, Running);
    EXPECT_TRUE(IsAlarmRelayMission()) << "the next relay brings them anew";
    EXPECT_FALSE(BRLocalData::Instance().relayMissionAllClear);
}

TEST_F(PlayerMissions, StoryRush)
{
    SetMissions(
        {Row(20, MissionType::ScenarioSeason_0), Row(10, MissionType::ScenarioSeason_0), Row(12, MissionType::ScenarioSeason_1)});
    // The search gives the nearest mission of the same season at or after the number asked for.
    // From 11 it skips 12, which belongs to the other season, and finds 20; past the last one
    // there is none. The order of the rows does not matter.
    EXPECT_EQ(IsStoryRushMssionInfo(0, 10)->missionID, 10);
    EXPECT_EQ(IsStoryRushMssionInfo(0, 11)->missionID, 20);
    EXPECT_FALSE(IsStoryRushMssionInfo(0, 21));

    // Mission 12 is the one mission held, and it shows up under the argument 2. Under 0 nothing is
    // held, which counts as complete.
    Hold(12, Claimable);
    EXPECT_TRUE(IsAlarmStoryRush(2) && !IsStoryRushComplete(2));
    EXPECT_TRUE(!IsAlarmStoryRush(0) && IsStoryRushComplete(0));
}

TEST_F(PlayerMissions, TheGuildBadgeIsOnlyForMembers)
{
    using enum BRGuildMember::EMEMBER_STATE;
    SetMissions({Row(1, MissionType::GuildWeekly)});
    Hold(1, Claimable, MissionType::GuildWeekly);
    // Someone waiting to be let in sees no badge, although the weekly mission could be claimed.
    State().GuildMember->MemberState = ToInt(GUILD_WAIT_MEMBER);
    EXPECT_FALSE(IsVisibleGuildAlarm());
    State().GuildMember->MemberState = ToInt(GUILD_MEMBER);
    EXPECT_TRUE(IsVisibleGuildAlarm());

    // With the mission claimed, the badge needs another reason. During the guild war season that
    // is the second defense party, still without a hero.
    Hold(1, Claimed, MissionType::GuildWeekly);
    StartSeason(SeasonType::GuildWars, 7);
    AddParty(PartySlot(PartyType::GuildWarsDefense1, EUnitPosition::EFront_1, 1), false);
    EXPECT_TRUE(IsVisibleGuildAlarm());
    AddParty(PartySlot(PartyType::GuildWarsDefense2, EUnitPosition::EFront_1, 2), false);
    // Both defenses are filled now, and a raid without tickets is no reason for the badge. One
    // ticket brings it back.
    AddGuildRaid(Ref<BRGuildRaid>::Make());
    EXPECT_FALSE(IsVisibleGuildAlarm());
    State().GuildMember->RaidTicketCount = 1;
    EXPECT_TRUE(IsVisibleGuildAlarm());
}

TEST_F(PlayerMissions, APassesPremiumSideNeedsItsTicket)
{
    using enum HeroPass2RewardRecevingState;
    // Collects the states of the three levels on one side, so that they can be compared at once.
    const auto states = [](HeroPass2RewardType side) {
        const auto of = [side](std::int32_t index) { return GetHeroPass2RewardRecevingState(1, index, side); };
        return std::tuple(of(1), of(2), of(3));
    };
    StartPass(950, 2, 0);
    EXPECT_FALSE(IsBoughtHeroPass2Ticket(1)) << "the shop does not list it";
    Sell(7002);
    // At 950 points the levels at 400 and 800 are reached and the one at 1200 is not. The normal
    // side has claimed both, and without the ticket the premium side stays in progress throughout.
    EXPECT_EQ(states(HeroPass2RewardType::Normal), std::tuple(Received, Received, InProgress));
    EXPECT_EQ(states(HeroPass2RewardType::Speicial), std::tuple(InProgress, InProgress, InProgress));
    EXPECT_FALSE(HasHeroPass2WillReceiveReward(1));

    AddShopGoods(New<BRShopGoods>({.GoodsUID = 7002, .BuyCount = 1}));
    // With the ticket, level 1 is the next to claim and level 2 has to wait behind it, which is
    // why their states differ.
    EXPECT_EQ(states(HeroPass2RewardType::Speicial), std::tuple(CanReceiveNow, CanReceive, InProgress));
    EXPECT_TRUE(HasHeroPass2WillReceiveReward(1));
    EXPECT_EQ(GetHeroPass2NowReceivableMinRewardIndex(1), 0);
}

TEST_F(PlayerMissions, PassPointsToBuyAndToEarn)
{
    SetMissions({Row(8021, MissionType::HeroPassEvent_Daily), Row(8022, MissionType::HeroPassEvent_Weekly)});
    // These rewards must follow SetMissions, which empties the table. The row with -1 in
    // ResourceType2 does not count towards this pass, so the total below is 20 + 50 = 70 and not
    // 79.
    SetTable(ResourceTables, "missionReward", R"([{"RewardGroup":8021,"ResourceType1":146,"ResourceType2":1,"Val1":20},
                                                  {"RewardGroup":8022,"ResourceType1":146,"ResourceType2":1,"Val1":50},
                                                  {"RewardGroup":8022,"ResourceType1":146,"ResourceType2":-1,"Val1":9}])");
    StartPass(950, -1, -1);
    const auto points = Sell(7001);
    // The goods are listed but have no contents yet, so there is no price to work out.
    EXPECT_FALSE(TryGetHeroPass2PointBuyCostInfoWithNextClearPoint(1));
    points->list = {New<BRScriptShopGoodsInfo>({7001, Amount(ResourceType::HeroPassEventPoint, 100, 1)})};
    // The next level is at 1200 points, 250 away from 950. At 100 points a purchase, this rounds
    // up to 3.
    EXPECT_EQ(TryGetHeroPass2PointBuyCostInfoWithNextClearPoint(1).value().buyCount, 3);
    AddResource(Amount(ResourceType::HeroPassEventPoint, 1200, 1));
    // At 1200 points the last level is reached, and there is nothing left to buy towards.
    EXPECT_FALSE(TryGetHeroPass2PointBuyCostInfoWithNextClearPoint(1));

    Hold(8021, Claimed);
    // The claimed daily mission gives the 20, while the weekly one adds to the maximum even before
    // it is held.
    const auto line = TryGetHeroPass2GetPointProgress(1, 1).value();
    EXPECT_EQ(std::pair(line.current, line.max), std::pair(20l, 70));
    EXPECT_TRUE(IsCompletedHeroPass2Mission(1, 1));
    // A listed mission that is held but not claimed ends the completed state.
    Hold(8022, Running);
    EXPECT_FALSE(IsCompletedHeroPass2Mission(1, 1));
    EXPECT_FALSE(TryGetHeroPass2GetPointProgress(1, 9));
}

TEST_F(PlayerMissions, APassesDailyAndWeeklyMissionsHaveTheirOwnBadges)
{
    // The first pass lists the daily mission and, in its first week, the weekly one.
    constexpr std::int32_t daily = 8001, weekly = 8011, unlisted = 7;
    SetMissions({Row(daily, MissionType::HeroPassEvent_Daily), Row(weekly, MissionType::HeroPassEvent_Weekly),
                 Row(unlisted, MissionType::HeroPassEvent_Weekly)});
    AddHeroPassInfo(New<BRHeroPassEvent>({FirstHeroPass, 1}));
    // Reads the badges together: the daily one, the one for all weeks, and those of weeks 1 and 2.
    const auto badges = [] {
        return std::tuple(IsAlarmHeroPassDayEvent(), IsAlarmHeroPassAllWeekEvent(), IsAlarmHeroPassWeekEvent(1),
                          IsAlarmHeroPassWeekEvent(2));
    };
    // This mission has the weekly type and stays claimable to the end, yet it lights no weekly
    // badge, because the pass's list decides and not the type.
    Hold(unlisted, Claimable);
    Hold(daily, Claimable);
    EXPECT_EQ(badges(), std::tuple(true, false, false, false));
    Hold(daily, Claimed);
    Hold(weekly, Claimable);
    EXPECT_EQ(badges(), std::tuple(false, true, true, false));
}
