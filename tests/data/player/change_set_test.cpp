/*
 * Feeds server change sets to CheckServerInfo and checks the store and the ChangeMap that come
 * out. Random sets are run beside a plain Model that applies the same deletions, additions and
 * changes, and the two must agree in content and order after each round. Fixed sets then check the
 * look and order of the reported gains, and that other lists land where their readers look. The
 * last tests cover what InitData clears and how server time follows the device clock.
 */
#include "base/enums/modes/season_type.h"
#include "base/enums/rewards/resource_type.h"
#include "base/type3_key.h"
#include "data/player/battles/alien_dungeons.h"
#include "data/player/battles/dimension_gap.h"
#include "data/player/battles/dungeons.h"
#include "data/player/battles/world_raid.h"
#include "data/player/change_map.h"
#include "data/player/change_set.h"
#include "data/player/modes/user_alien_info.h"
#include "data/player/modes/user_dimension_gap_info.h"
#include "data/player/offers/advertising.h"
#include "data/player/offers/choice_cube.h"
#include "data/player/offers/events.h"
#include "data/player/offers/shop.h"
#include "data/player/player_test.h"
#include "data/player/possessions/commanders.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/scene_cards.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_post_client_info.h"
#include "data/player/social/chat.h"
#include "data/player/social/guild.h"
#include "engine/core/date_time.h"
#include "engine/core/device_clock.h"
#include "engine/core/ref.h"

#include <random>

using namespace BMUserInfo;
using testing::ElementsAre;

namespace {

using ChangeSet = EngineTest;

// What the store should hold of one kind of record, in its order.
template<class Record> struct Model {
    std::vector<Ref<Record>> records;

    // Deletions go first, so a record that is deleted and added in one set moves to the end: 3, 5
    // with 3 deleted and added becomes 5, 3. Added and changed records are treated alike: a known
    // UID is replaced in its place, an unknown one appended, and of two with the same UID the
    // later stays.
    void Apply(const std::vector<Ref<Record>>& deleted, const std::vector<Ref<Record>>& added,
               const std::vector<Ref<Record>>& changed)
    {
        for (const auto& gone : deleted)
            std::erase_if(records, [&](const auto& record) { return record->UID == gone->UID; });
        for (const auto& list : {added, changed}) {
            for (const auto& record : list) {
                const auto old = std::ranges::find_if(records, [&](const auto& stored) { return stored->UID == record->UID; });
                (old != records.end() ? *old : records.emplace_back()) = record;
            }
        }
    }
};

// Up to four records of so few uids that they often repeat or name nothing.
template<class Record> std::vector<Ref<Record>> SomeRecords(std::mt19937& random)
{
    // Gives 0 to 4 records with uids from 0 to 11. The fixed ID lets all additions of one kind
    // fall on the same key of the change map.
    std::vector<Ref<Record>> records(random() % 5);
    for (auto& record : records) {
        record = Ref<Record>::Make();
        record->UID = random() % 12;
        record->ID = 1;
    }
    return records;
}

// Works in 128 bits because a difference such as INT64_MAX - INT64_MIN does not fit into 64, and
// signed overflow is undefined.
std::int64_t Clamped(__int128 value)
{
    return static_cast<std::int64_t>(std::clamp<__int128>(value, INT64_MIN, INT64_MAX));
}

} // namespace

TEST_F(ChangeSet, RandomChangeSetsAgreeWithAPlainModel)
{
    // The extremes drive totals and gains into their limits, and 3000000000 needs more than 32
    // bits.
    constexpr std::int64_t amounts[] = {0, 1, 70, 3'000'000'000, -5, INT64_MAX, INT64_MAX - 1, INT64_MIN};
    std::mt19937 random(20260610);
    Model<BRUnitInfo> heroes;
    Model<BRArtifactInfo> artifacts;
    Model<BRAccessoryInfo> accessories;
    Model<BRSceneCard> cards;
    std::map<std::int32_t, std::int64_t> held;

    // The models and held live outside the loop, so each round starts from the store the earlier
    // ones left; set and gains start anew.
    for (int round = 0; round < 500; ++round) {
        BRCheckServerInfo set;
        std::map<Type3Key, std::int64_t> gains;
        const auto play = [&]<class Record>(Model<Record>& model, auto& deleted, auto& added, auto& changed) {
            for (auto* list : {&deleted, &added, &changed})
                *list = SomeRecords<Record>(random);
            model.Apply(deleted, added, changed);
            // An added record counts as a gain of 1 however many share its key, and even if it
            // replaced a stored one. Changed records are no gain.
            for (const auto& record : added)
                gains[Type3Key::GetKey(*record)] = 1;
        };
        play(heroes, set.vecDelUnitInfo, set.vecAddUnitInfo, set.vecChangeUnitInfo);
        play(artifacts, set.vecDelArtifactInfo, set.vecAddArtifactInfo, set.vecChangeArtifactInfo);
        play(accessories, set.vecDelAccessoryInfo, set.vecAddAccessoryInfo, set.vecChangeAccessoryInfo);
        play(cards, set.vecDelSceneCard, set.vecAddSceneCard, set.vecChangeSceneCard);
        for (auto count = random() % 6; count > 0; --count) {
            const auto item = Amount(ResourceType::Item, amounts[random() % std::size(amounts)], random() % 4);
            auto& gain = gains[item->GetType3Key()];
            // A resource carries the new total, not the amount to add, so its gain is the
            // difference to what was held: from 0, totals of 70 and then 1 give 70 - 69 = 1. The
            // difference and the running sum are clamped one after the other, since clamping only
            // the end result could give another number once a step hits the limit.
            gain = Clamped(__int128{gain} + Clamped(__int128{item->Value1} - held[item->Type2]));
            held[item->Type2] = item->Value1;
            set.vecAddResourceInfo.push_back(item);
        }

        ChangeMap changes;
        CheckServerInfo(set, changes);

        SCOPED_TRACE(round);
        ASSERT_EQ(GetUnitList(), heroes.records);
        ASSERT_EQ(State().UserArtifact.Values(), artifacts.records);
        ASSERT_EQ(State().UserAccessory.Values(), accessories.records);
        ASSERT_EQ(GetSceneCardList(), cards.records);
        for (const auto& [id, amount] : held)
            ASSERT_EQ(GetResourceValue(ResourceType::Item, id), amount);
        // An entry whose gain is 0 is still expected, as gains got a key for each resource sent.
        ASSERT_EQ(changes.size(), gains.size());
        for (const auto& [key, gain] : gains)
            ASSERT_EQ(changes.Get(key)->Value1, gain);
    }
}

TEST_F(ChangeSet, TheChangeMapShowsGainsAndNewPiecesInTheOrderOfApplying)
{
    AddResource(Amount(ResourceType::Gold, 100));
    BRCheckServerInfo set;
    // The lists are filled against the order of applying, so the expected order cannot come from
    // here.
    set.vecAddSceneCard = {New<BRSceneCard>({.UID = 3, .ID = 50, .EXP = 900, .SkillGrade = 2, .CardType = 1})};
    set.vecAddArtifactInfo = {New<BRArtifactInfo>({.UID = 77, .ID = 40, .EnchantLevel = 3})};
    set.vecAddUnitInfo = {Hero(7, 5)};
    set.vecAddResourceInfo = {Amount(ResourceType::Gold, 150), Amount(ResourceType::Gold, 180),
                              Ref<BRResourceInfo>::Make(ResourceType::Item, 9, -1, 70, 4, 6)};
    ChangeMap changes;
    CheckServerInfo(set, changes);

    // Gold goes from 100 to 150 to 180, so one entry shows 50 + 30 = 80. New pieces show their ID
    // as Type2 and a Value1 of 1; Value2 and Value3 carry the enchant level of the artifact and
    // the skill grade and card type of the scene card. Uids and EXP do not appear.
    EXPECT_THAT(FieldOfEach(changes.Values(), &BRResourceInfo::ToString),
                ElementsAre("Type1(0), Type2(-1), Type3(-1), Value1(80), Value2(0), Value3(0)",
                            "Type1(5), Type2(9), Type3(-1), Value1(70), Value2(4), Value3(6)",
                            "Type1(1), Type2(5), Type3(-1), Value1(1), Value2(0), Value3(0)",
                            "Type1(8), Type2(40), Type3(-1), Value1(1), Value2(3), Value3(0)",
                            "Type1(42), Type2(50), Type3(-1), Value1(1), Value2(2), Value3(1)"));
    EXPECT_EQ(GetResourceValue(ResourceType::Gold), 180);
}

TEST_F(ChangeSet, EveryOtherListReachesItsPlace)
{
    // Member 4 and the invitations 8 and 9 must be there first, because the set below only changes
    // or deletes them.
    State().GuildInfo->vecMember = {New<BRGuildMember>({.AccountID = 4})};
    AddInviteGuild({New<BRGuildBase>({.UID = 8}), New<BRGuildBase>({.UID = 9})});
    BRCheckServerInfo set;
    // Record 1 is added and record 2 changed; both are then deleted by a second set.
    BRCheckServerInfo deletes;
    // Takes the lists as pointers to members, so one body serves record types whose id fields
    // differ in name and type. The comparison with added tells the two passes apart and gives id 1
    // or 2; each record also goes into deletes.
    const auto fill = [&]<class Record, class Id>(std::vector<Ref<Record>> BRCheckServerInfo::* added, auto changed, auto deleted,
                                                  Id Record::* id) {
        for (const auto list : {added, changed}) {
            const auto record = Ref<Record>::Make();
            (*record).*id = list == added ? 1 : 2;
            (set.*list).push_back(record);
            (deletes.*deleted).push_back(record);
        }
    };
    using Set = BRCheckServerInfo;
    fill(&Set::vecAddPost, &Set::vecChangePost, &Set::vecDelPost, &BRPostInfo::UID);
    fill(&Set::vecAddFriendInfo, &Set::vecChangeFriendInfo, &Set::vecDelFriendInfo, &BRFriendInfo::AccountID);
    fill(&Set::vecAddDimensionGacha, &Set::vecChangeDimensionGacha, &Set::vecDelDimensionGacha, &BRDimensionGacha::ID);
    fill(&Set::vecAddRequest, &Set::vecChangeRequest, &Set::vecDelRequest, &BRRequestInfo::SceneType);
    fill(&Set::vecAddMissionInfo, &Set::vecChangeMissionInfo, &Set::vecDelMissionInfo, &BRMissionInfo::ID);
    fill(&Set::vecAddShopGoods, &Set::vecChangeShopGoods, &Set::vecDelShopGoods, &BRShopGoods::GoodsUID);
    set.vecChangeAttendanceInfo = {New<BRAttendanceInfo>({1}), New<BRAttendanceInfo>({2})};
    set.vecAddCollectionInfo = {New<BRCollectionInfo>({0, 5, -1, 1})};
    set.vecAddCommander = {New<BRCommanderInfo>({.ID = 1})};
    set.vecChangeCommander = {New<BRCommanderInfo>({.ID = 1, .Level = 2})};
    set.vecChangeDimensionGapInfo = {New<BRDimensionGapInfo>({.GroupID = 3})};
    set.vecSeasonValue = {New<BRSeasonValue>({1, 30})};
    set.vecChangeAlienInfo = {New<BRAlienInfo>({.DetectMonState = 2})};
    // Invitation 100 is unknown and must be passed over, leaving 9.
    set.vecDelGuildInvite = {8, 100};
    set.vecChangeSubScriptionSaleInfo = {New<BRSubScriptionSaleInfo>({1})};
    // The experience is the first number; 999 must not reach it.
    set.vecChangeUserExp = {50, 999};
    set.vecChangeAttendanceEvent = {New<BRAttendanceEvent>({.EventType = 2})};
    set.vecChangeAttendanceEvent2 = {New<BRAttendanceEvent2>({3})};
    set.vecChangeBossDungeonDailyReward = {New<BRBossDungeonDailyReward>({1})};
    set.vecChangeAttendanceMissionEvent = {New<BRAttendanceMissionEvent>({1})};
    set.vecGuildMemberConnectState = {New<BRPairInt2>({4, 1}), New<BRPairInt2>({5, 1})};
    set.vecChangeWorldRaidDailyReward = {New<BRWorldRaidDailyReward>({1})};
    set.vecChangeSellLimit = {New<BRSellLimit>({1})};
    set.vecChangeGachaEvent = {New<BRGachaEvent>({1})};
    set.vecChangeGachaChoiceCubeInfo = {New<BRGachaChoiceCubeInfo>({.gachaID = 1, .summonHeroID = 6})};
    const auto& state = State();
    const auto sizes = [&] {
        return std::vector{state.PostInfo.size(),   state.Friends.size(),     state.DicDimensionGacha.size(),
                           state.DicRequest.size(), state.MissionInfo.size(), state.ShopInfo.size()};
    };

    CheckServerInfo(set);
    // A size of 2 shows that a changed record the store does not know is added, as record 2 came
    // through the changed list alone.
    EXPECT_THAT(sizes(), testing::Each(2));
    EXPECT_EQ(state.Attendance->iRewardSetID, 2);
    EXPECT_TRUE(CheckClearDungeon(5));
    EXPECT_EQ(GetCommander(1)->Level, 2);
    EXPECT_EQ(GetCurrentDimensionGapGroupID(), 3);
    EXPECT_TRUE(CheckSeasonValue(SeasonType::Daily, 30));
    EXPECT_EQ(CheckDetectMonster(), 2);
    EXPECT_THAT(FieldOfEach(state.InviteGuild, &BRGuildBase::UID), ElementsAre(9));
    EXPECT_EQ(state.Exp, 50);
    EXPECT_TRUE(state.dicSubscriptionSaleInfo.Contains(1) && GetAttendanceEventInfo(2) && GetSellLimitInfo(1));
    EXPECT_TRUE(GetBossDungeonDailyReward(1) && GetWorldRaidDailyReward(1));
    EXPECT_EQ(GetAttendanceEvent2Info(), set.vecChangeAttendanceEvent2[0]);
    EXPECT_EQ(state.AttendanceMissionEvent, set.vecChangeAttendanceMissionEvent[0]);
    EXPECT_EQ(state.gachaEvent, set.vecChangeGachaEvent[0]);
    EXPECT_TRUE(state.GuildInfo->GetOnlineMemberList().empty());
    EXPECT_EQ(GetChoiceCubeSummonUnitID(1), 6);

    CheckServerInfo(deletes);
    EXPECT_THAT(sizes(), testing::Each(0));
}

TEST_F(ChangeSet, ANewLoginForgetsTheFormerAccountButNotTheDevice)
{
    int partyChanges = 0;
    OnChangeParty().Subscribe(&lifetime, [&] { ++partyChanges; });
    AddUnit(Hero(1, 1));
    AddWorldRaidChat(Ref<BRChatInfo>::Make());
    AddAdvertisingReward({New<BRAdvertisingReward>({1, 3})});
    State().dicSubscriptionSaleInfo.Set(1, Ref<BRSubScriptionSaleInfo>::Make());
    State().FirstShopBuyTime = GetTime();
    State().AccountID = 12;
    SetChatAlphaValue(1.7f);

    InitData();

    EXPECT_TRUE(GetUnitList().empty() && State().worldRaidChatList.empty() && State().dicSubscriptionSaleInfo.empty());
    EXPECT_EQ(GetUserAdvertisingRewardCount(1), 0);
    EXPECT_FALSE(State().FirstShopBuyTime.IsSet());
    EXPECT_FALSE(State().brSaveInfo);
    EXPECT_EQ(State().AccountID, 12);
    // The alpha is held to at most 1, so 1.7 reads as 1, and as a setting of the device it
    // outlives InitData.
    EXPECT_EQ(ChatAlphaValue(), 1.0f);
    AddParty(PartySlot(PartyType::Dungeon, EUnitPosition::EFront_1, 1), true);
    // The subscription outlives InitData. The count of 1 also shows that neither adding a hero nor
    // clearing the data raised the event.
    EXPECT_EQ(partyChanges, 1);
}

TEST_F(ChangeSet, ServerTimeIgnoresTheDevicesChangeOfZone)
{
    const DateTime noon(2026, 3, 29, 12);
    DeviceClock::Set(noon, TimeSpan::FromHours(1));
    // Before the server has told its time, the device's local time is given.
    EXPECT_EQ(GetTime(), noon);

    SetCurrentTime(DateTime(2026, 3, 29, 20, 0, 5));
    // 12:00 at one hour ahead is 11:00 UTC and 13:01 at two hours ahead is 11:01 UTC, so one
    // minute has passed, not 61. It is added to the server's 20:00:05.
    DeviceClock::Set(noon.AddMinutes(61), TimeSpan::FromHours(2));
    EXPECT_EQ(GetTimeToString(), "03/29/2026 20:01:05");
}
